#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// The words that no chat message shows.
class ForbiddenWords {
 public:
  ForbiddenWords() = default;
  // Separated by commas or line breaks.
  explicit ForbiddenWords(std::string_view list);

  // Puts "xxx" in the place of each, word after word.
  std::string Filter(std::string text) const;

 private:
  std::vector<std::string> words;
};

}  // namespace kestrune
