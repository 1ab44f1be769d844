#include "tools/tables/Texts.h"

#include <fmt/format.h>
#include <zlib.h>

#include <stdexcept>

namespace kestrune {

void Texts::Add(int number, std::string text) {
  if (text.find(';') != std::string::npos) throw std::runtime_error(fmt::format("\"{}\" has a semicolon", text));
  const auto [place, isNew] = texts.emplace(number, std::move(text));
  if (!isNew) throw std::runtime_error(fmt::format("text {} is \"{}\" already", number, place->second));
}

int Texts::NumberOf(const std::string& text) {
  constexpr int First = 1000000, Count = 1000000000;
  const int number = First + int(crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size()) % Count);
  if (const auto known = texts.find(number); known == texts.end() || known->second != text) Add(number, text);
  return number;
}

std::string Texts::Table() const {
  std::string table = "ID;KR;EN;VI;TH;JP;ZH_TW;ZH_CN;FR;IT;ES;PT;DE;NL;IDN;MY;TR;HI\n";
  for (const auto& [number, text] : texts) {
    const std::size_t bar = text.find('|');
    const std::string_view english = std::string_view(text).substr(0, bar);
    const std::string_view korean = bar == std::string::npos ? english : std::string_view(text).substr(bar + 1);
    table += fmt::format("{};{}", number, korean);
    for (int language = 0; language < 16; ++language) table.append(";").append(english);
    table += '\n';
  }
  return table;
}

}  // namespace kestrune
