#include "tools/Recipe.h"

#include <fmt/format.h>

#include <charconv>
#include <optional>
#include <stdexcept>
#include <string_view>

namespace kestrune {

namespace {

std::vector<std::string> ReadChoices(std::string_view text) {
  const std::size_t dots = text.find("..");
  if (dots == std::string_view::npos) return Split(text, ',');
  int first = 0, last = 0;
  std::from_chars(text.data(), text.data() + dots, first);
  std::from_chars(text.data() + dots + 2, text.data() + text.size(), last);
  std::vector<std::string> numbers;
  for (int i = first; i <= last; ++i) numbers.push_back(std::to_string(i));
  return numbers;
}

// "a{1,2} b{3,4}" gives "a1 b3" and "a2 b4", so all lists in a line must be equally long.
std::vector<std::string> ExpandBraces(std::string_view line) {
  std::vector<std::string> lines(1);
  std::optional<std::size_t> count;
  std::size_t start = 0;
  while (true) {
    const std::size_t open = line.find('{', start), close = line.find('}', open);
    const std::string_view plain = line.substr(start, std::min(open, line.size()) - start);
    for (std::string& text : lines) text += plain;
    if (close == std::string_view::npos) return lines;
    const std::vector<std::string> choices = ReadChoices(line.substr(open + 1, close - open - 1));
    if (!count) {
      count = choices.size();
      lines.resize(*count, lines[0]);
    }
    if (choices.size() != *count)
      throw std::runtime_error(fmt::format("one list has {} entries, another {}", *count, choices.size()));
    for (std::size_t i = 0; i < *count; ++i) lines[i] += choices[i];
    start = close + 1;
  }
}

// Words end at blanks outside quotes; the quotes themselves fall away.
std::vector<std::string> ReadTokens(std::string_view text) {
  std::vector<std::string> tokens;
  bool quoted = false, open = false;
  for (const char c : text) {
    if (c == '"') {
      quoted = !quoted;
    } else if (c == ' ' && !quoted) {
      open = false;
    } else {
      if (!open) tokens.emplace_back();
      open = true;
      tokens.back() += c;
    }
  }
  return tokens;
}

Recipe ReadRecipe(const std::string& line) {
  Recipe recipe;
  const std::size_t colon = line.find(':');
  if (colon == std::string::npos) throw std::runtime_error("no \":\" after the name");
  recipe.name = line.substr(0, colon);
  bool startsLayer = true;
  for (const std::string& token : ReadTokens(std::string_view(line).substr(colon + 1))) {
    if (token == "+") {
      startsLayer = true;
    } else if (startsLayer) {
      recipe.layers.push_back({token, {}});
      startsLayer = false;
    } else if (const std::size_t equals = token.find('='); equals != std::string::npos) {
      recipe.layers.back().options[token.substr(0, equals)] = token.substr(equals + 1);
    } else {
      throw std::runtime_error(fmt::format("\"{}\" is neither option=value nor +", token));
    }
  }
  if (recipe.layers.empty()) throw std::runtime_error("no picture");
  return recipe;
}

}  // namespace

std::vector<double> RecipeLayer::Numbers(std::string_view option, std::size_t count) const {
  std::vector<double> numbers;
  const std::string& text = options.find(option)->second;
  const char *at = text.data(), *const end = at + text.size();
  while (at < end) {
    double number = 0;
    const auto [next, problem] = std::from_chars(at, end, number);
    if (problem != std::errc{}) break;
    numbers.push_back(number);
    at = next + 1;
  }
  if (numbers.size() != count) throw std::runtime_error(fmt::format("{} takes {} numbers", option, count));
  return numbers;
}

double RecipeLayer::Number(std::string_view option, double otherwise) const {
  return Has(option) ? Numbers(option, 1)[0] : otherwise;
}

const std::string& RecipeLayer::Text(std::string_view option, const std::string& otherwise) const {
  return Has(option) ? options.find(option)->second : otherwise;
}

std::pair<Color, double> RecipeLayer::ColorAndNumber(std::string_view option) const {
  const std::string& text = options.find(option)->second;
  const std::size_t comma = std::min(text.find(','), text.size());
  const auto color = Color::Parse(text.substr(0, comma));
  if (!color) throw std::runtime_error(fmt::format("{} takes a colour, not \"{}\"", option, text));
  double number = 0;
  if (comma < text.size()) std::from_chars(text.data() + comma + 1, text.data() + text.size(), number);
  return {*color, number};
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (std::size_t start = 0; start <= text.size();) {
    const std::size_t end = std::min(text.find(separator, start), text.size());
    parts.emplace_back(text.substr(start, end - start));
    start = end + 1;
  }
  return parts;
}

std::vector<Recipe> ReadRecipes(std::string_view text, std::string_view file, Words& words) {
  // An indented line goes on with the one above it.
  std::vector<std::pair<int, std::string>> lines;
  int number = 0;
  for (const std::string& line : Split(text, '\n')) {
    ++number;
    if (line.empty() || line[0] == '#') continue;
    if (line[0] == ' ' && !lines.empty())
      lines.back().second += line;
    else
      lines.emplace_back(number, line);
  }

  std::vector<Recipe> recipes;
  for (const auto& [at, line] : lines) {
    const std::string place = fmt::format("{}:{}", file, at);
    try {
      if (line.starts_with("let ")) {
        const std::size_t equals = line.find(" = ");
        if (equals == std::string::npos) throw std::runtime_error("expected: let word = text");
        words[line.substr(4, equals - 4)] = MixShades(ReplaceWords(line.substr(equals + 3), words));
        continue;
      }
      for (const std::string& one : ExpandBraces(ReplaceWords(line, words))) {
        recipes.push_back(ReadRecipe(MixShades(one)));
        recipes.back().place = place;
      }
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", place, error.what()));
    }
  }
  return recipes;
}

}  // namespace kestrune
