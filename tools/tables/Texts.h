#pragma once

#include <map>
#include <string>
#include <string_view>

namespace kestrune {

// The texts of the game by number. A text is written "English|Korean"; without a Korean part it is the same in both.
class Texts {
 public:
  // Throws when the number has another text already.
  void Add(int number, std::string text);
  // The number of a text that a table has in its own row.
  int NumberOf(const std::string& text);

  // As a table with a column for each language. A language that nobody wrote shows English.
  std::string Table() const;

 private:
  // Numbers of texts that stand in table rows begin here.
  static constexpr int FirstOwn = 200000;

  std::map<int, std::string> texts;
  std::map<std::string, int, std::less<>> numbers;
};

}  // namespace kestrune
