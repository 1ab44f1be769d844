#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "tools/tables/Translation.h"

namespace kestrune {

// The texts of the game by number. A text is written "English|Korean"; without a Korean part it is the same in both.
class Texts {
 public:
  // The columns of the table that have a file of their own, with the name of that file.
  struct Language {
    std::string_view column, code;
  };
  static constexpr Language Translated[] = {{"VI", "vi"},       {"TH", "th"}, {"JP", "ja"}, {"ZH_TW", "zh_TW"},
                                            {"ZH_CN", "zh_CN"}, {"FR", "fr"}, {"IT", "it"}, {"ES", "es"},
                                            {"PT", "pt"},       {"DE", "de"}, {"NL", "nl"}, {"IDN", "id"},
                                            {"MY", "ms"},       {"TR", "tr"}, {"HI", "hi"}};

  // The file whose texts are being added.
  std::string Source;

  // Throws when the number has another text already, or the text has what would end its cell.
  void Add(int number, std::string text);
  // The number of a text that stands where it is used. It follows from the text alone, so that tables and templates of
  // different versions go together.
  int NumberOf(const std::string& text);

  // Each English text once, in the order in which they were written, with its Korean wordings as the note.
  const std::vector<Translation::Entry>& Entries() const { return entries; }
  // As a table with a column for each language, from one translation for each of `Translated`.
  std::string Table(const std::vector<Translation>& translations) const;

 private:
  std::map<int, std::string> texts;
  std::vector<Translation::Entry> entries;
  std::map<std::string, std::size_t, std::less<>> entryOf;
};

}  // namespace kestrune
