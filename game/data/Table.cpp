/*
 * Turns the text of a data file into rows that can be found by key. The constructor unifies the
 * line ends, then cuts line after line into cells, from which ReadRow fills a record that Add
 * enters in both the list and the hash slots. The first complaint becomes the fault and stops the
 * loop. Cells are views into the stored text, so it must not be resized once rows are read.
 */
#include "game/data/Table.h"

#include <fmt/format.h>

#include <bit>
#include <cstring>
#include <span>

#include "game/data/RecordInfo.h"

namespace kestrune {

namespace {

// Line ends may be LF, CR LF or CR; afterwards they are LF.
void UnifyLineEnds(std::string& text) {
  const auto first = text.find('\r');
  if (first == std::string::npos) return;
  std::size_t to = first;
  for (std::size_t from = first; from < text.size(); ++from) {
    const bool isReturn = text[from] == '\r';
    text[to++] = isReturn ? '\n' : text[from];
    // Steps over the LF of a CR LF, so that the pair gives one line feed.
    from += isReturn && from + 1 < text.size() && text[from + 1] == '\n';
  }
  text.resize(to);
}

// Turns each "\n" written with a backslash into a line feed, in place.
std::span<char> ReadLineBreaks(std::span<char> line) {
  char* const end = line.data() + line.size();
  char* to = static_cast<char*>(std::memchr(line.data(), '\\', line.size()));
  if (!to) return line;
  // Writing cannot overtake reading, since a break shrinks from two characters to one. The bytes
  // left over behind the shortened line are not read.
  for (const char* from = to; from < end; ++from) {
    const bool isBreak = *from == '\\' && from + 1 < end && from[1] == 'n';
    *to++ = isBreak ? '\n' : *from;
    from += isBreak;
  }
  return {line.data(), to};
}

void Cut(std::string_view line, std::vector<std::string_view>& cells) {
  cells.clear();
  const char *start = line.data(), *const end = start + line.size();
  while (const void* separator = std::memchr(start, ';', end - start)) {
    const char* const stop = static_cast<const char*>(separator);
    cells.emplace_back(start, stop);
    start = stop + 1;
  }
  cells.emplace_back(start, end);
}

}  // namespace

// 8 slots take the top 3 bits of the 32-bit hash, hence the shift of 29.
Table::Table(const RecordInfo& record, std::string newText) : text(std::move(newText)), slots(8), shift(29) {
  UnifyLineEnds(text);
  std::vector<std::string_view> cells;
  // Blank lines at the end are skipped: read as rows, they would count as damage.
  const std::size_t lastLineEnd = text.find('\n', text.find_last_not_of(" \t\n"));
  char *start = text.data(), *const end = start + std::min(lastLineEnd, text.size());
  for (int number = 1; start < end && fault.empty(); ++number) {
    char* stop = static_cast<char*>(std::memchr(start, '\n', end - start));
    if (!stop) stop = end;
    std::span<char> line(start, stop);
    start = stop + 1;
    if (number == 1) continue;
    // Comes after the line is cut off, or a written break would split the row in two.
    if (record.hasLineBreaks) line = ReadLineBreaks(line);
    Cut({line.data(), line.size()}, cells);
    if (record.skipsBlankLines && cells[0].find_first_not_of(" \t") == std::string_view::npos) continue;
    if (const std::string complaint = ReadRow(record, cells); !complaint.empty())
      fault = fmt::format("line {}: {}", number, complaint);
  }
}

std::string Table::ReadRow(const RecordInfo& record, const std::vector<std::string_view>& cells) {
  if (int(cells.size()) < record.neededCells)
    return fmt::format("has {} cells instead of {}", cells.size(), record.neededCells);
  TableData* const row = record.make(memory);
  // A column past the last cell is skipped, which lets a record accept lines shorter than its list
  // of columns.
  for (const Column& column : record.columns)
    if (column.number < int(cells.size()) &&
        !column.read(&cells[column.number], reinterpret_cast<char*>(row) + column.offset, memory))
      return fmt::format("{} cannot be \"{}\"", column.name, cells[column.number]);
  if (!record.complete(row)) return "has fewer counts than items, or a number out of range";
  const Column& first = record.columns.front();
  // Without a key column the row goes under 0, so a second such row counts as a repeat.
  const int key = record.hasKey ? *reinterpret_cast<const int*>(reinterpret_cast<char*>(row) + first.offset) : 0;
  return Add({key, row}) ? "" : fmt::format("repeats the key {}", key);
}

bool Table::Add(Slot entry) {
  // Four rows fit in 8 slots; the fifth makes it 8 < 2 * 5 and doubles them. The shift must drop
  // before PlaceOf runs again, as twice the slots need one more bit of the hash.
  if (slots.size() < 2 * (rows.size() + 1)) {
    const std::vector<Slot> old = std::exchange(slots, std::vector<Slot>(2 * slots.size()));
    --shift;
    for (const Slot& slot : old)
      if (slot.row) slots[PlaceOf(slot.key)] = slot;
  }
  Slot& slot = slots[PlaceOf(entry.key)];
  if (slot.row) return false;
  slot = entry;
  rows.push_back(entry.row);
  return true;
}

}  // namespace kestrune
