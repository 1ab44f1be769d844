#include "tools/Words.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "engine/base/Color.h"

namespace kestrune {

namespace {

constexpr Color Light{1, 0.97f, 0.82f}, Shade{0.16f, 0.04f, 0.22f};

std::string Mix(Color color, int percent) {
  const Color to = percent > 0 ? Light : Shade;
  const float amount = std::abs(percent) / 100.0f;
  const auto channel = [&](float from, float goal) {
    return static_cast<int>(std::lround(255 * (from + (goal - from) * amount)));
  };
  return fmt::format("#{:02x}{:02x}{:02x}", channel(color.r, to.r), channel(color.g, to.g), channel(color.b, to.b));
}

}  // namespace

std::string ReplaceWords(std::string_view text, const Words& words) {
  std::string result;
  for (std::size_t i = 0; i < text.size();) {
    if (text[i] != '$') {
      result += text[i++];
      continue;
    }
    std::size_t end = i + 1;
    while (end < text.size() && std::isalnum(static_cast<unsigned char>(text[end]))) ++end;
    const std::string_view name = text.substr(i + 1, end - i - 1);
    const auto word = words.find(name);
    if (word == words.end()) throw std::runtime_error(fmt::format("${} has no value", name));
    result += word->second;
    i = end;
  }
  return result;
}

std::string MixShades(std::string_view text) {
  constexpr std::size_t Length = 7;
  std::string result;
  for (std::size_t i = 0; i < text.size();) {
    const std::size_t sign = i + Length;
    if (text[i] == '#' && sign + 1 < text.size() && (text[sign] == '+' || text[sign] == '-')) {
      int percent = 0;
      const char* const digits = text.data() + sign + 1;
      const char* const end = std::from_chars(digits, text.data() + text.size(), percent).ptr;
      const auto color = Color::Parse(text.substr(i, Length));
      if (color && end != digits) {
        result += Mix(*color, text[sign] == '+' ? percent : -percent);
        i = end - text.data();
        continue;
      }
    }
    result += text[i++];
  }
  return result;
}

}  // namespace kestrune
