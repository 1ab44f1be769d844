#include "tools/tables/TableSource.h"

#include <fmt/format.h>

#include <charconv>
#include <optional>
#include <stdexcept>
#include <utility>

#include "game/data/Item.h"

namespace kestrune {

namespace {

std::string_view Trim(std::string_view text) {
  const auto first = text.find_first_not_of(" \t\r");
  return first == std::string_view::npos ? std::string_view{}
                                         : text.substr(first, text.find_last_not_of(" \t\r") - first + 1);
}

// Cuts at the separators that stand in no quotes or brackets.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  std::size_t start = 0;
  int depth = 0;
  bool isQuoted = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"') isQuoted = !isQuoted;
    if (c == '[' || c == '{' || c == '(') ++depth;
    if (c == ']' || c == '}' || c == ')') --depth;
    if (c != separator || isQuoted || depth > 0) continue;
    parts.push_back(Trim(text.substr(start, i - start)));
    start = i + 1;
  }
  parts.push_back(Trim(text.substr(start)));
  return parts;
}

// "3..7"
std::optional<std::pair<int, int>> ReadRange(std::string_view text) {
  const auto dots = text.find("..");
  if (dots == std::string_view::npos) return std::nullopt;
  int first, last;
  const char *const middle = text.data() + dots, *const end = text.data() + text.size();
  const auto before = std::from_chars(text.data(), middle, first), after = std::from_chars(middle + 2, end, last);
  const bool isRange = before.ec == std::errc{} && before.ptr == middle && after.ec == std::errc{} && after.ptr == end;
  return isRange ? std::optional(std::pair(first, last)) : std::nullopt;
}

// Calls back with each line that says something. An indented line goes on with the one above.
void ForEachLine(std::string_view text, const std::function<void(std::string_view)>& action) {
  std::string line;
  int number = 0, firstNumber = 0;
  const auto finish = [&] {
    if (line.empty()) return;
    try {
      action(line);
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("line {}: {}", firstNumber, error.what()));
    }
    line.clear();
  };
  while (!text.empty()) {
    const auto stop = std::min(text.find('\n'), text.size());
    const std::string_view next = text.substr(0, stop);
    text.remove_prefix(std::min(stop + 1, text.size()));
    ++number;
    if (Trim(next).empty() || next.starts_with('#')) continue;
    if (next.starts_with(' ')) {
      line.append(" ").append(Trim(next));
      continue;
    }
    finish();
    line = Trim(next);
    firstNumber = number;
  }
  finish();
}

std::string_view PartOf(std::string_view text, int language) {
  const auto bar = text.find('|');
  if (bar == std::string_view::npos) return text;
  return language == 0 ? text.substr(0, bar) : text.substr(bar + 1);
}

}  // namespace

void TableSource::ReadTexts(std::string_view text) {
  ForEachLine(text, [&](std::string_view line) {
    if (line.starts_with("let ")) return ReadLet(line);
    const auto space = std::min(line.find(' '), line.size());
    const std::string_view key = line.substr(0, space), wording = Trim(line.substr(space));
    if (const auto range = ReadRange(key)) {
      for (int number = range->first; number <= range->second; ++number) {
        row = {{"i", Value(number - range->first)}};
        texts.Add(number, FillText(wording));
      }
      return;
    }
    row.clear();
    texts.Add(int(Value::Read(key).Number()), FillText(wording));
  });
}

std::string TableSource::MakeTable(std::string_view text, int number) {
  const WordMap shared = words;
  words["file"].formula = std::to_string(number);
  columns.clear();
  table.clear();
  rowCount = 0;
  ForEachLine(text, [&](std::string_view line) {
    if (line.starts_with("let ")) return ReadLet(line);
    if (line.starts_with("---")) return columns.clear();
    if (columns.empty()) return ReadColumns(line);
    row.clear();
    AddRows(Split(line, ';'), 0);
  });
  words = shared;
  return std::move(table);
}

void TableSource::ReadLet(std::string_view line) {
  const auto equals = line.find('=');
  if (!line.starts_with("let ") || equals == std::string_view::npos) throw std::runtime_error("this is no let");
  std::string_view name = Trim(line.substr(4, equals - 4));
  Word word;
  word.formula = Trim(line.substr(equals + 1));
  if (const auto bracket = name.find('('); bracket != std::string_view::npos) {
    for (const std::string_view parameter : Split(name.substr(bracket + 1, name.size() - bracket - 2), ','))
      word.parameters.emplace_back(parameter);
    name = name.substr(0, bracket);
  }
  words[std::string(name)] = std::move(word);
}

void TableSource::ReadColumns(std::string_view line) {
  std::string header;
  for (std::string_view part : Split(line, ';')) {
    Column column;
    if (const auto equals = part.find('='); equals != std::string_view::npos) {
      column.isComputed = true;
      column.cell = Trim(part.substr(equals + 1));
      part = Trim(part.substr(0, equals));
    }
    column.isHidden = part.starts_with('(');
    column.name = column.isHidden ? part.substr(1, part.size() - 2) : part;
    if (!column.isHidden) header.append(header.empty() ? "" : ";").append(column.name);
    columns.push_back(std::move(column));
  }
  header += '\n';
  if (table.empty()) table = header;
  if (!table.starts_with(header)) throw std::runtime_error("these are not the columns of the table");
}

void TableSource::AddRows(const std::vector<std::string_view>& cells, std::size_t place) {
  std::size_t given = 0;
  const Column* column = nullptr;
  for (const Column& candidate : columns)
    if (!candidate.isComputed && given++ == place) column = &candidate;
  if (!column && place < cells.size())
    throw std::runtime_error(fmt::format("there are {} cells for {} columns", cells.size(), given));
  if (!column) return FinishRow();
  if (place >= cells.size()) throw std::runtime_error(fmt::format("there is no {}", column->name));

  const auto put = [&](Value value) {
    row[column->name] = std::move(value);
    AddRows(cells, place + 1);
  };
  const std::vector<std::string_view> choices = Split(cells[place], ',');
  for (const std::string_view choice : choices) {
    const std::string cell = FillCell(choice);
    if (const auto range = ReadRange(cell))
      for (int value = range->first; value <= range->second; ++value) put(value);
    else
      put(Value::Read(cell));
  }
}

void TableSource::FinishRow() {
  row["row"] = rowCount++;
  for (const Column& column : columns)
    if (column.isComputed) row[column.name] = Value::Read(FillCell(column.cell));
  bool isFirst = true;
  for (const Column& column : columns) {
    if (column.isHidden) continue;
    if (!std::exchange(isFirst, false)) table += ';';
    table += row[column.name].Text();
  }
  table += '\n';
}

Value TableSource::Find(std::string_view name, const std::vector<Value>& arguments) const {
  if (const auto cell = row.find(name); cell != row.end()) return cell->second;
  if (const auto found = words.find(name); found != words.end()) {
    const Word& word = found->second;
    if (word.parameters.size() != arguments.size())
      throw std::runtime_error(fmt::format("{} takes {} values", name, word.parameters.size()));
    if (word.formula.starts_with('{')) {
      std::vector<Value> list;
      for (const std::string_view item : Split(std::string_view(word.formula).substr(1, word.formula.size() - 2), ','))
        list.push_back(Value::Read(item));
      return list;
    }
    return Evaluate(word.formula, [&](std::string_view inner, const std::vector<Value>& innerArguments) {
      for (std::size_t i = 0; i < arguments.size(); ++i)
        if (word.parameters[i] == inner) return arguments[i];
      return Find(inner, innerArguments);
    });
  }
  if (const auto item = ParseEnum<Item>(name)) return double(*item);
  throw std::runtime_error(fmt::format("\"{}\" is unknown", name));
}

std::string TableSource::Fill(std::string_view text, int language) const {
  const Words find = [this](std::string_view word, const std::vector<Value>& values) { return Find(word, values); };
  std::string filled;
  while (!text.empty()) {
    const auto start = std::min(text.find_first_of("$["), text.size());
    filled += text.substr(0, start);
    text.remove_prefix(start);
    if (text.empty()) break;
    std::size_t length = 1;
    if (text[0] == '$') {
      while (length < text.size() && (std::isalnum(static_cast<unsigned char>(text[length])) || text[length] == '_'))
        ++length;
    } else {
      for (int depth = 1; depth > 0; ++length) {
        if (length >= text.size()) throw std::runtime_error("a bracket stays open");
        depth += text[length] == '[' ? 1 : text[length] == ']' ? -1 : 0;
      }
    }
    const std::string_view formula = text.substr(1, length - (text[0] == '$' ? 1 : 2));
    filled += PartOf(Evaluate(formula, find).Text(), language);
    text.remove_prefix(length);
  }
  return filled;
}

std::string TableSource::FillText(std::string_view text) const {
  const std::string english = Fill(PartOf(text, 0)), korean = Fill(PartOf(text, 1), 1);
  return english == korean ? english : english + "|" + korean;
}

std::string TableSource::FillCell(std::string_view text) const {
  std::string filled;
  for (std::size_t quote; (quote = text.find('"')) != std::string_view::npos;) {
    const auto end = text.find('"', quote + 1);
    if (end == std::string_view::npos) throw std::runtime_error("a quote stays open");
    filled += Fill(text.substr(0, quote));
    filled += std::to_string(texts.NumberOf(FillText(text.substr(quote + 1, end - quote - 1))));
    text.remove_prefix(end + 1);
  }
  return filled + Fill(text);
}

}  // namespace kestrune
