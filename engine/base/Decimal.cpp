#include "engine/base/Decimal.h"

#include <algorithm>
#include <charconv>
#include <limits>

#include "engine/base/TextFormat.h"

namespace kestrune {

namespace {

using Wide = __int128;
constexpr int MaxDecimals = 18;
constexpr Wide MaxDigits = std::numeric_limits<std::int64_t>::max();

constexpr Wide PowerOfTen(int exponent) {
  Wide power = 1;
  while (exponent-- > 0) power *= 10;
  return power;
}

constexpr Wide DivideToEven(Wide value, Wide divisor) {
  const Wide whole = value / divisor, rest = value % divisor, twice = rest < 0 ? -rest * 2 : rest * 2;
  if (twice < divisor || (twice == divisor && whole % 2 == 0)) return whole;
  return whole + (value < 0 ? -1 : 1);
}

}  // namespace

Decimal Decimal::Fit(Wide digits, int decimals) {
  const auto shortened = [&](int dropped) { return DivideToEven(digits, PowerOfTen(dropped)); };
  const auto fits = [](Wide value) { return value <= MaxDigits && value >= -MaxDigits; };
  int dropped = std::max(0, decimals - MaxDecimals);
  while (dropped < decimals && !fits(shortened(dropped))) ++dropped;
  Decimal result;
  result.digits = std::int64_t(std::clamp(shortened(dropped), -MaxDigits, MaxDigits));
  result.decimals = decimals - dropped;
  return result;
}

Decimal::Decimal(double number) : Decimal(Parse(NumberText(number)).value_or(Decimal())) {}
Decimal::Decimal(float number) : Decimal(Parse(NumberText(number)).value_or(Decimal())) {}

std::optional<Decimal> Decimal::Parse(std::string_view text) {
  int exponent = 0;
  if (const auto mark = text.find_first_of("eE"); mark != text.npos) {
    std::string_view power = text.substr(mark + 1);
    if (power.starts_with('+')) power.remove_prefix(1);
    const auto [end, error] = std::from_chars(power.data(), power.data() + power.size(), exponent);
    if (error != std::errc{} || end != power.data() + power.size()) return std::nullopt;
    text = text.substr(0, mark);
  }
  const bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);

  Wide digits = 0;
  int decimals = 0;
  bool any = false, point = false;
  for (const char c : text) {
    if (c == '.' && !point) {
      point = true;
    } else if (c >= '0' && c <= '9') {
      any = true;
      // Digits past the precision only move the point.
      const bool kept = digits <= MaxDigits;
      if (kept) digits = digits * 10 + (c - '0');
      decimals += int(point) - int(!kept);
    } else {
      return std::nullopt;
    }
  }
  if (!any) return std::nullopt;
  for (decimals -= std::clamp(exponent, -40, 40); decimals < 0 && digits <= MaxDigits; ++decimals) digits *= 10;
  for (; decimals > 36; --decimals) digits /= 10;
  return Fit(negative ? -digits : digits, std::max(decimals, 0));
}

std::string Decimal::ToText() const {
  std::string text = std::to_string(digits < 0 ? -digits : digits);
  if (decimals > 0) {
    if (text.size() <= std::size_t(decimals)) text.insert(0, decimals + 1 - text.size(), '0');
    text.insert(text.size() - decimals, 1, '.');
  }
  return digits < 0 ? '-' + text : text;
}

double Decimal::ToDouble() const {
  return double(digits) / double(PowerOfTen(decimals));
}

Decimal Decimal::Rounded(int wanted) const {
  const int dropped = std::max(0, decimals - std::max(0, wanted));
  return Fit(DivideToEven(digits, PowerOfTen(dropped)), decimals - dropped);
}

Decimal Decimal::Ceiling(int wanted) const {
  const int dropped = std::max(0, decimals - std::max(0, wanted));
  const Wide unit = PowerOfTen(dropped);
  return Fit(digits / unit + (digits % unit > 0 ? 1 : 0), decimals - dropped);
}

Decimal Decimal::operator+(Decimal other) const {
  const int common = std::max(decimals, other.decimals);
  return Fit(digits * PowerOfTen(common - decimals) + other.digits * PowerOfTen(common - other.decimals), common);
}

Decimal Decimal::operator-() const {
  Decimal result = *this;
  result.digits = -digits;
  return result;
}

Decimal Decimal::operator*(Decimal other) const {
  return Fit(Wide(digits) * other.digits, decimals + other.decimals);
}

std::weak_ordering Decimal::operator<=>(Decimal other) const {
  const int common = std::max(decimals, other.decimals);
  return digits * PowerOfTen(common - decimals) <=> other.digits * PowerOfTen(common - other.decimals);
}

}  // namespace kestrune
