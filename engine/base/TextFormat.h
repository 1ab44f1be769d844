#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Decimal.h"

namespace kestrune {

// One value that goes into a text: a number in its own type, or a text, which is not copied and must outlive this.
class TextValue {
 public:
  TextValue(std::signed_integral auto number) : value(std::int64_t(number)) {}
  TextValue(std::unsigned_integral auto number) : value(std::uint64_t(number)) {}
  TextValue(float number) : value(number) {}
  TextValue(double number) : value(number) {}
  TextValue(Decimal number) : value(number) {}
  TextValue(std::string_view text) : value(text) {}
  TextValue(const std::string& text) : value(std::string_view(text)) {}
  TextValue(const char* text) : value(std::string_view(text)) {}

  // Numbers in their shortest form, never with an exponent; see NumberText.
  std::string ToText() const;
  // The same by a number form: N2, D3, F1 or one drawn with 0, # and "," such as 0.0#. A text stays as it is.
  std::string ToText(std::string_view form) const;

 private:
  std::string Fixed(int decimals) const;
  std::string Drawn(int wholeDigits, int minDecimals, int maxDecimals, bool grouped) const;

  std::variant<std::int64_t, std::uint64_t, float, double, Decimal, std::string_view> value;
};

// The text of a number as players read it: 3, 4.5, 0.3. A float shows up to 7 digits, a double up to 15,
// unless it is whole: then all of them.
inline std::string NumberText(TextValue number) {
  return number.ToText();
}

// Fills texts that come from tables and servers: {0}, {1:N0}, {0:D2}, {0:0.##}. The device's language changes nothing.
// What cannot be filled, by a missing value or a broken placeholder, stays as written.
std::string FormatText(std::string_view pattern, std::span<const TextValue> values);

template <class... Values>
std::string FormatText(std::string_view pattern, const Values&... values) {
  if constexpr (sizeof...(Values) == 0) {
    return FormatText(pattern, std::span<const TextValue>());
  } else {
    const TextValue list[] = {TextValue(values)...};
    return FormatText(pattern, std::span<const TextValue>(list));
  }
}

}  // namespace kestrune
