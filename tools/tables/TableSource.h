#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/tables/Formula.h"
#include "tools/tables/Texts.h"

namespace kestrune {

// Turns what authors write into tables in the game's own format; content/README.md tells how to write it.
class TableSource {
 public:
  explicit TableSource(Texts& texts) : texts(texts) {}

  // Each line is a text number, or a range of them, and its text; or a "let" that all tables may use.
  void ReadTexts(std::string_view text);
  // The number tells several tables from one file apart. Both throw with the line that is wrong.
  std::string MakeTable(std::string_view text, int number);

 private:
  struct Word {
    std::vector<std::string> parameters;
    std::string formula;
  };
  using WordMap = std::map<std::string, Word, std::less<>>;
  struct Column {
    std::string name;
    // Rows leave this cell out, because it is the same for all rows or follows from the other cells.
    bool isComputed = false;
    // Not written into the table, only there for other columns to use.
    bool isHidden = false;
    std::string cell;
  };

  void ReadLet(std::string_view line);
  void ReadColumns(std::string_view line);
  // Fills the cells from that place on, once for each value where a cell stands for several.
  void AddRows(const std::vector<std::string_view>& cells, std::size_t place);
  void FinishRow();

  Value Find(std::string_view word, const std::vector<Value>& arguments) const;
  // Puts the values of $words and [formulas] in their places; of "English|Korean" values only that part.
  std::string Fill(std::string_view text, int language = 0) const;
  std::string FillText(std::string_view text) const;
  // Also turns each quoted text into its number.
  std::string FillCell(std::string_view text) const;

  Texts& texts;
  WordMap words;
  std::vector<Column> columns;
  std::map<std::string, Value, std::less<>> row;
  int rowCount = 0;
  std::string table;
};

}  // namespace kestrune
