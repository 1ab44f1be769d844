#include "game/social/chat/ForbiddenWords.h"

#include <algorithm>

namespace kestrune {

ForbiddenWords::ForbiddenWords(std::string_view list) {
  while (!list.empty()) {
    const std::size_t end = std::min(list.find_first_of(",\r\n"), list.size());
    const std::string_view piece = list.substr(0, end);
    const std::size_t start = piece.find_first_not_of(" \t");
    if (start != piece.npos) words.emplace_back(piece.substr(start, piece.find_last_not_of(" \t") + 1 - start));
    list.remove_prefix(std::min(end + 1, list.size()));
  }
}

std::string ForbiddenWords::Filter(std::string text) const {
  constexpr std::string_view cover = "xxx";
  for (const std::string& word : words)
    for (std::size_t at = 0; (at = text.find(word, at)) != text.npos; at += cover.size())
      text.replace(at, word.size(), cover);
  return text;
}

}  // namespace kestrune
