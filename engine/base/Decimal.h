#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace kestrune {

// An exact number for money. It keeps the decimals it came with: 1.99 x 10 is 19.90.
// Eighteen digits fit; beyond them decimals are rounded away, then the value stays at its limit.
class Decimal {
 public:
  constexpr Decimal() = default;
  Decimal(std::integral auto whole) : Decimal(Fit(whole, 0)) {}
  // The decimal that the number shows as text: 0.1f is 0.1.
  explicit Decimal(double number);
  explicit Decimal(float number);
  static std::optional<Decimal> Parse(std::string_view text);

  std::string ToText() const;
  double ToDouble() const;

  // At most that many decimals are left. Rounded takes halves to the even neighbour, Ceiling always rounds up.
  Decimal Rounded(int decimals = 0) const;
  Decimal Ceiling(int decimals = 0) const;

  Decimal operator+(Decimal other) const;
  Decimal operator-(Decimal other) const { return *this + -other; }
  Decimal operator-() const;
  Decimal operator*(Decimal other) const;
  Decimal& operator+=(Decimal other) { return *this = *this + other; }

  // By value: 1.5 equals 1.50.
  std::weak_ordering operator<=>(Decimal other) const;
  bool operator==(Decimal other) const { return *this <=> other == 0; }

 private:
  static Decimal Fit(__int128 digits, int decimals);

  std::int64_t digits = 0;
  int decimals = 0;
};

}  // namespace kestrune
