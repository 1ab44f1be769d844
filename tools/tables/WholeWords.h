#pragma once

#include <unicode/unistr.h>

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// Where a script knows no spaces, lines break by a dictionary, which tears the loan words that it does not know.
// Joiners keep those of a glossary whole.
class WholeWords {
 public:
  // Takes the lines "Skill = สกิล" that stand for a single English word. There may be no such file.
  explicit WholeWords(const std::filesystem::path& glossary);

  std::string Join(const std::string& text) const;

 private:
  std::vector<icu::UnicodeString> words;
};

}  // namespace kestrune
