#include "tools/tables/Texts.h"

#include <fmt/format.h>

#include <stdexcept>

namespace kestrune {

void Texts::Add(int number, std::string text) {
  const auto [place, isNew] = texts.emplace(number, std::move(text));
  if (!isNew) throw std::runtime_error(fmt::format("text {} is \"{}\" already", number, place->second));
}

int Texts::NumberOf(const std::string& text) {
  const auto [place, isNew] = numbers.emplace(text, FirstOwn + int(numbers.size()));
  if (isNew) Add(place->second, text);
  return place->second;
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
