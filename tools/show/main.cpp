/*
 * Prints a text, a row or a whole table. The first argument is looked up among the texts, and only
 * when none has that key is it taken as the name of a table. ReadTable splits a table into rows of
 * cells, the first row holding the column names, and FindRow goes by the first cell.
 */
#include <fmt/format.h>

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/DataFiles.h"

// Prints design tables as the game reads them: "show HeroExpData" all rows, "show HeroSkillData 5" one row,
// "show 100117" a text.

using kestrune::DataFiles;

namespace {

using Cells = std::vector<std::string>;

std::vector<Cells> ReadTable(std::string_view file) {
  // A file that cannot be read counts as an empty table, for which main prints the usage.
  const std::string text = DataFiles::Read(file).value_or("");
  std::vector<Cells> rows;
  for (std::size_t start = 0; start < text.size();) {
    const std::size_t end = std::min(text.find('\n', start), text.size());
    Cells& cells = rows.emplace_back();
    // The end itself is included, so "a;b;" gives three cells and an empty line gives one. Each
    // row thus has a first cell, which FindRow relies on.
    for (std::size_t place = start; place <= end;) {
      const std::size_t stop = std::min(text.find(';', place), end);
      cells.push_back(text.substr(place, stop - place));
      place = stop + 1;
    }
    start = end + 1;
  }
  return rows;
}

// The pointer leads into `rows` and holds only as long as they do.
const Cells* FindRow(const std::vector<Cells>& rows, std::string_view key) {
  const auto row = std::ranges::find_if(rows, [&](const Cells& cells) { return cells[0] == key; });
  return row == rows.end() ? nullptr : &*row;
}

void PrintRow(const Cells& columns, const Cells& row, const std::vector<Cells>& texts) {
  // Cells beyond the named columns are left out, and so are columns for which the row has no cell.
  for (std::size_t i = 0; i < std::min(row.size(), columns.size()); ++i) {
    // Only these columns are looked up, so that a plain number elsewhere is not taken for the key
    // of a text.
    const bool mayBeText = columns[i].find("Key") != std::string::npos || columns[i].starts_with("Descr");
    const Cells* text = mayBeText ? FindRow(texts, row[i]) : nullptr;
    fmt::print("{:<20} {}{}\n", columns[i], row[i], text ? "  " + text->at(2) : "");
  }
}

void PrintTable(const std::vector<Cells>& rows) {
  std::vector<std::size_t> widths;
  for (const Cells& row : rows)
    for (std::size_t i = 0; i < row.size(); ++i) {
      // Rows may differ in length; the widths grow by one whenever a row goes further than those
      // before it.
      if (i == widths.size()) widths.push_back(0);
      widths[i] = std::max(widths[i], row[i].size());
    }
  for (const Cells& row : rows) {
    for (std::size_t i = 0; i < row.size(); ++i) fmt::print("{:<{}}  ", row[i], widths[i]);
    fmt::print("\n");
  }
}

}  // namespace

int main(int argc, char** argv) {
  const std::string_view name = argc > 1 ? argv[1] : "";
  const auto texts = ReadTable("LocalizeData");
  if (const Cells* text = FindRow(texts, name)) {
    PrintRow(texts[0], *text, {});
    return 0;
  }
  const auto rows = ReadTable(name);
  const Cells* row = argc > 2 ? FindRow(rows, argv[2]) : nullptr;
  if (rows.empty() || (argc > 2 && !row)) {
    fmt::print(stderr, "usage: show TABLE [KEY] or show TEXT-NUMBER\n");
    return 1;
  }
  row ? PrintRow(rows[0], *row, texts) : PrintTable(rows);
}
