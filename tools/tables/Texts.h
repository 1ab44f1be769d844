#pragma once

#include <map>
#include <string>
#include <string_view>

namespace kestrune {

// The texts of the game by number. A text is written "English|Korean"; without a Korean part it is the same in both.
class Texts {
 public:
  // Throws when the number has another text already, or the text has what would end its cell.
  void Add(int number, std::string text);
  // The number of a text that stands where it is used. It follows from the text alone, so that tables and templates of
  // different versions go together.
  int NumberOf(const std::string& text);

  // As a table with a column for each language. A language that nobody wrote shows English.
  std::string Table() const;

 private:
  std::map<int, std::string> texts;
};

}  // namespace kestrune
