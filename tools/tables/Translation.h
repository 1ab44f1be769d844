#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// The wording of one language by the English text, from a file in the PO format of gettext. Texts are written as the
// table has them, with "\n" for a line break.
class Translation {
 public:
  // What a translator is told of a text.
  struct Entry {
    std::string english, note, source;
  };

  // Empty when there is no such file. Throws when an entry has other placeholders or markup than its English text, or
  // what would end its cell.
  explicit Translation(const std::filesystem::path& file);

  // The English text itself when it has no entry, or one that is empty or marked as fuzzy.
  std::string_view Of(std::string_view english) const;
  bool Has(std::string_view english) const { return wordings.contains(english); }

  // Writes the template from which a translation starts.
  static void WriteTemplate(const std::filesystem::path& file, const std::vector<Entry>& entries);

 private:
  std::map<std::string, std::string, std::less<>> wordings;
};

}  // namespace kestrune
