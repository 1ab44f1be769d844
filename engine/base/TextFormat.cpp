#include "engine/base/TextFormat.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <type_traits>

namespace kestrune {

namespace {

constexpr int MaxDecimals = 20;

// Lays out digits such as "1.2345e+03" without the exponent.
std::string WithoutExponent(std::string_view scientific) {
  std::string text;
  if (scientific.starts_with('-')) {
    text = "-";
    scientific.remove_prefix(1);
  }
  const auto mark = scientific.find('e');
  int exponent = 0;
  const char* power = scientific.data() + mark + 1;
  std::from_chars(*power == '+' ? power + 1 : power, scientific.data() + scientific.size(), exponent);
  std::string digits(scientific.substr(0, mark));
  std::erase(digits, '.');
  digits.erase(std::max<std::size_t>(digits.find_last_not_of('0') + 1, 1));

  if (exponent < 0) return text + "0." + std::string(-exponent - 1, '0') + digits;
  const auto whole = std::size_t(exponent) + 1;
  if (digits.size() <= whole) return text + digits + std::string(whole - digits.size(), '0');
  return text + digits.substr(0, whole) + '.' + digits.substr(whole);
}

template <std::floating_point Number>
std::string Shortest(Number number) {
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number > 0 ? "Infinity" : "-Infinity";
  if (number == 0) return "0";
  char buffer[40];
  const auto result = number == std::trunc(number)
                          ? std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific)
                          : std::to_chars(buffer, std::end(buffer), number, std::chars_format::scientific,
                                          std::is_same_v<Number, float> ? 6 : 14);
  return WithoutExponent({buffer, result.ptr});
}

std::string WithZeros(std::string whole, int decimals) {
  return decimals > 0 ? whole + '.' + std::string(decimals, '0') : whole;
}

template <std::floating_point Number>
std::string FixedText(Number number, int decimals) {
  // Numbers this large are whole, and their shortest digits read better than the exact binary value.
  if (std::abs(number) >= std::ldexp(Number(1), std::numeric_limits<Number>::digits))
    return WithZeros(Shortest(number), decimals);
  char buffer[64];
  return {buffer, std::to_chars(buffer, std::end(buffer), number, std::chars_format::fixed, decimals).ptr};
}

std::string FixedText(std::integral auto number, int decimals) {
  return WithZeros(std::to_string(number), decimals);
}

std::string FixedText(Decimal number, int decimals) {
  std::string text = number.Rounded(decimals).ToText();
  const auto point = text.find('.');
  if (point == text.npos) return WithZeros(std::move(text), decimals);
  text.resize(point + 1 + decimals, '0');
  return text;
}

}  // namespace

std::string TextValue::ToText() const {
  return std::visit(
      [](auto v) -> std::string {
        using Type = decltype(v);
        if constexpr (std::is_same_v<Type, std::string_view>) {
          return std::string(v);
        } else if constexpr (std::is_same_v<Type, Decimal>) {
          return v.ToText();
        } else if constexpr (std::is_floating_point_v<Type>) {
          return Shortest(v);
        } else {
          return std::to_string(v);
        }
      },
      value);
}

std::string TextValue::Fixed(int decimals) const {
  return std::visit(
      [&](auto v) -> std::string {
        if constexpr (std::is_same_v<decltype(v), std::string_view>) {
          return std::string(v);
        } else {
          return FixedText(v, decimals);
        }
      },
      value);
}

std::string TextValue::Drawn(int wholeDigits, int minDecimals, int maxDecimals, bool grouped) const {
  std::string text = Fixed(maxDecimals);
  const bool negative = text.starts_with('-');
  if (negative) text.erase(0, 1);
  if (maxDecimals > minDecimals) {
    const auto point = text.size() - maxDecimals - 1;
    text.erase(std::max(text.find_last_not_of('0') + 1, point + 1 + minDecimals));
    if (text.back() == '.') text.pop_back();
  }
  auto whole = int(std::min(text.find('.'), text.size()));
  if (whole < wholeDigits) text.insert(0, wholeDigits - whole, '0');
  if (grouped)
    for (whole = std::max(whole, wholeDigits) - 3; whole > 0; whole -= 3) text.insert(whole, 1, ',');
  // A number that rounds to 0 has no minus sign.
  if (negative && text.find_first_not_of("0.,") != text.npos) text.insert(0, 1, '-');
  return text;
}

std::string TextValue::ToText(std::string_view form) const {
  const auto* real = std::get_if<double>(&value);
  const auto* single = std::get_if<float>(&value);
  const bool isNumber = !std::holds_alternative<std::string_view>(value) && !(real && !std::isfinite(*real)) &&
                        !(single && !std::isfinite(*single));
  if (form.empty() || !isNumber) return ToText();

  if (const char kind = char(form[0] & ~0x20); kind == 'N' || kind == 'F' || kind == 'D') {
    int digits = kind == 'D' ? 0 : 2;
    if (const std::string_view count = form.substr(1); !count.empty()) {
      const auto [rest, error] = std::from_chars(count.data(), count.data() + count.size(), digits);
      if (error != std::errc{} || rest != count.data() + count.size()) return ToText();
    }
    digits = std::clamp(digits, 0, MaxDecimals);
    return kind == 'D' ? Drawn(digits, 0, 0, false) : Drawn(1, digits, digits, kind == 'N');
  }

  if (form.find_first_not_of("0#,.") != form.npos) return ToText();
  const auto point = std::min(form.find('.'), form.size());
  const auto whole = form.substr(0, point), decimals = form.substr(point).substr(0, MaxDecimals + 1);
  const auto zeros = [](std::string_view part) { return int(std::count(part.begin(), part.end(), '0')); };
  return Drawn(std::max(1, zeros(whole)), zeros(decimals), std::max(0, int(decimals.size()) - 1),
               whole.find(',') != whole.npos);
}

std::string FormatText(std::string_view pattern, std::span<const TextValue> values) {
  std::string text;
  text.reserve(pattern.size() + 16);
  while (!pattern.empty()) {
    const auto brace = std::min(pattern.find_first_of("{}"), pattern.size());
    text += pattern.substr(0, brace);
    pattern.remove_prefix(brace);
    if (pattern.empty()) break;

    // Doubled braces stand for one.
    if (pattern.size() > 1 && pattern[1] == pattern[0]) {
      text += pattern[0];
      pattern.remove_prefix(2);
      continue;
    }
    const auto close = pattern.find('}');
    if (pattern[0] == '{' && close != pattern.npos) {
      const std::string_view inside = pattern.substr(1, close - 1);
      std::size_t index = 0;
      const char* end = inside.data() + inside.size();
      const auto [rest, error] = std::from_chars(inside.data(), end, index);
      if (error == std::errc{} && index < values.size() && (rest == end || *rest == ':')) {
        text += values[index].ToText(rest == end ? std::string_view() : std::string_view(rest + 1, end));
        pattern.remove_prefix(close + 1);
        continue;
      }
    }
    text += pattern[0];
    pattern.remove_prefix(1);
  }
  return text;
}

}  // namespace kestrune
