#include "engine/base/Color.h"

#include <algorithm>
#include <charconv>

namespace kestrune {

std::uint32_t Color::Packed() const {
  const auto channel = [](float value) { return std::uint32_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
  return channel(r) | channel(g) << 8 | channel(b) << 16 | channel(a) << 24;
}

std::optional<Color> Color::Parse(std::string_view text) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
  std::uint32_t value = 0;
  const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
  if (text.size() == 7) value = value << 8 | 0xff;
  return Color{float(value >> 24) / 255, float(value >> 16 & 0xff) / 255, float(value >> 8 & 0xff) / 255,
               float(value & 0xff) / 255};
}

}  // namespace kestrune
