#include "tests/game/content/SourceNames.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <initializer_list>
#include <regex>

#include "engine/base/Files.h"

namespace kestrune {
namespace {

bool IsWordLetter(char letter) {
  return std::isalnum(std::uint8_t(letter)) || letter == '_';
}

bool EndsInAny(std::string_view text, std::initializer_list<std::string_view> endings) {
  return std::ranges::any_of(endings, [text](std::string_view ending) { return text.ends_with(ending); });
}

bool IsName(std::string_view text) {
  return std::ranges::all_of(text, [](char c) { return IsWordLetter(c) || c == '/' || c == '{' || c == '}'; });
}

}  // namespace

SourceNames SourceNames::Collect() {
  SourceNames names;
  for (const auto& file : std::filesystem::recursive_directory_iterator(KESTRUNE_SOURCES "/game"))
    if (file.path().extension() == ".cpp" || file.path().extension() == ".h") names.Read(*Files::Read(file.path()));
  const std::string shared = Files::Read(KESTRUNE_SOURCES "/game/app/Texts.h").value();
  static const std::regex value("= ([0-9]+)");
  for (std::sregex_iterator found(shared.begin(), shared.end(), value), end; found != end; ++found)
    names.texts.insert((*found)[1]);
  return names;
}

void SourceNames::Read(std::string_view source) {
  for (std::size_t at = 0; at < source.size(); ++at) {
    const char letter = source[at];
    if (letter == '/' && source.substr(at).starts_with("//")) {
      at = std::min(source.find('\n', at), source.size());
    } else if (letter == '\'' && at > 0 && !IsWordLetter(source[at - 1])) {
      at += source[at + 1] == '\\' ? 3 : 2;
    } else if (letter == '"') {
      const std::string_view before = source.substr(0, at);
      for (++at; at < source.size() && source[at] != '"'; ++at) at += source[at] == '\\';
      std::string text(source.substr(before.size() + 1, at - before.size() - 1));
      if (text.empty() || !IsName(text)) continue;
      if (const std::size_t gap = text.find("{0}"); gap != text.npos) text.erase(gap + 1, 1);
      if (source.substr(at + 1).starts_with(" + ") || text.ends_with('_') || text.ends_with('/')) text += "{}";
      if (EndsInAny(before, {"PlaySFX(", "PlayBGM(", "Sound = "})) sounds.insert(text);
      if (text.starts_with("icon_") || text.starts_with("ui_")) sprites.insert(text);
      if (std::isupper(text[0]) && text.find('/') != text.npos) paths.insert(text);
    } else if (letter >= '1' && letter <= '9' && at > 0 && !IsWordLetter(source[at - 1])) {
      const std::string_view before = source.substr(0, at);
      at = source.find_first_not_of("0123456789", at) - 1;
      const std::string number(source.substr(before.size(), at + 1 - before.size()));
      // A number that the code adds to is only a base, and need not be a text itself.
      if (number.size() < 4 || source.substr(at + 1).starts_with(" + ")) continue;
      if (EndsInAny(before, {"Text = ", "Localized(", "LocalizedText(", "Toast(", "ShowMessage("}))
        texts.insert(number);
    }
  }
}

}  // namespace kestrune
