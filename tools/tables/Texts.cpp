#include "tools/tables/Texts.h"

#include <fmt/format.h>
#include <zlib.h>

#include <stdexcept>

namespace kestrune {

namespace {

std::string_view EnglishOf(std::string_view text) {
  return text.substr(0, text.find('|'));
}

std::string_view KoreanOf(std::string_view text) {
  const std::size_t bar = text.find('|');
  return bar == text.npos ? text : text.substr(bar + 1);
}

}  // namespace

void Texts::Add(int number, std::string text) {
  if (text.find(';') != std::string::npos) throw std::runtime_error(fmt::format("\"{}\" has a semicolon", text));
  const auto [place, isNew] = texts.emplace(number, std::move(text));
  if (!isNew) throw std::runtime_error(fmt::format("text {} is \"{}\" already", number, place->second));
  const std::string_view english = EnglishOf(place->second), korean = KoreanOf(place->second);
  if (english.empty()) return;
  const auto [entry, isFirst] = entryOf.emplace(english, entries.size());
  if (isFirst) entries.push_back({.english = std::string(english), .note = {}, .source = Source});
  std::string& note = entries[entry->second].note;
  if (korean != english && note.find(korean) == note.npos) note.append(note.empty() ? "" : " / ").append(korean);
}

int Texts::NumberOf(const std::string& text) {
  constexpr int First = 1000000, Count = 1000000000;
  const int number = First + int(crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size()) % Count);
  if (const auto known = texts.find(number); known == texts.end() || known->second != text) Add(number, text);
  return number;
}

std::string Texts::Table(const std::vector<Translation>& translations) const {
  std::string table = "ID;KR;EN";
  for (const Language& language : Translated) table.append(";").append(language.column);
  table += '\n';
  for (const auto& [number, text] : texts) {
    table += fmt::format("{};{};{}", number, KoreanOf(text), EnglishOf(text));
    for (const Translation& translation : translations) table.append(";").append(translation.Of(EnglishOf(text)));
    table += '\n';
  }
  return table;
}

}  // namespace kestrune
