/*
 * Turns cell text into numbers and booleans and cuts array cells into values. The number overloads
 * share ReadNumber, which demands that the whole trimmed text is used up. An array is counted with
 * CountValues first and then taken apart with TakeValue, one call for each value.
 */
#include "game/data/Cell.h"

#include <charconv>
#include <cmath>
#include <string>

namespace kestrune {

namespace {

std::string_view Trim(std::string_view text, std::string_view characters = " \t\v\f\r\n") {
  const auto first = text.find_first_not_of(characters);
  return first == std::string_view::npos ? std::string_view{}
                                         : text.substr(first, text.find_last_not_of(characters) - first + 1);
}

template <class T>
bool ReadNumber(std::string_view cell, T& value) {
  cell = Trim(cell);
  // from_chars accepts no plus sign, so one is dropped; "+-5" keeps it and fails instead of
  // reading as -5.
  if (cell.starts_with('+') && !cell.starts_with("+-")) cell.remove_prefix(1);
  const char* end = cell.data() + cell.size();
  const auto result = std::from_chars(cell.data(), end, value);
  return result.ec == std::errc{} && result.ptr == end;
}

template <class T>
bool ReadReal(std::string_view cell, T& value) {
  // "1,234.5" reads as 1234.5; the integer overloads refuse such commas.
  if (cell.find(',') != std::string_view::npos) {
    std::string plain(cell);
    std::erase(plain, ',');
    return ReadReal(std::string_view(plain), value);
  }
  // from_chars also accepts "inf" and "nan", which must not get into a table.
  return ReadNumber(cell, value) && std::isfinite(value);
}

}  // namespace

bool ReadCell(std::string_view cell, int& value) {
  return ReadNumber(cell, value);
}
bool ReadCell(std::string_view cell, std::int64_t& value) {
  return ReadNumber(cell, value);
}
bool ReadCell(std::string_view cell, float& value) {
  return ReadReal(cell, value);
}
bool ReadCell(std::string_view cell, double& value) {
  return ReadReal(cell, value);
}

bool ReadCell(std::string_view cell, bool& value) {
  cell = Trim(cell);
  const auto is = [&](std::string_view word) {
    return std::ranges::equal(cell, word, {}, [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; });
  };
  value = is("true");
  return value || is("false");
}

// From "{1,2,3}" it returns "1" and leaves "2,3}"; taking the last value leaves an empty cell.
std::string_view TakeValue(std::string_view& cell) {
  const auto comma = cell.find(',');
  const std::string_view value = cell.substr(0, comma);
  cell = comma == std::string_view::npos ? std::string_view{} : cell.substr(comma + 1);
  // "{1, }" ends in an empty place, while the blank in "{1, ,3}" is returned and then fails to
  // read as a number.
  const std::string_view inner = Trim(value, "{} \t");
  // Blanks alone are a value that cannot be read, and not an empty place.
  return inner.empty() && value.find('}') == value.npos ? Trim(value, "{}") : inner;
}

// The view is a copy, so the caller's cell stays whole; "{1,,3}" gives 0.
int CountValues(std::string_view cell) {
  int count = int(std::ranges::count(cell, ',')) + 1;
  for (int i = 0; i < count; ++i)
    if (TakeValue(cell).empty()) return 0;
  return count;
}

}  // namespace kestrune
