/*
 * Splits the text of an enum declaration into names and numbers and answers lookups both ways. The
 * names are views into that text, so it must outlive the object, as the string literal of the ENUM
 * macro does.
 */
#include "engine/scene/Enum.h"

#include <charconv>

namespace kestrune {

namespace {
std::string_view Trim(std::string_view text) {
  const auto first = text.find_first_not_of(" \n\t"), last = text.find_last_not_of(" \n\t");
  return first == std::string_view::npos ? std::string_view{} : text.substr(first, last - first + 1);
}
}  // namespace

EnumNames::EnumNames(std::string_view declaration) {
  // Counting goes on from the last explicit value: "None, Gold = 300001, Dia" gives 0, 300001 and
  // 300002.
  int next = 0;
  while (!declaration.empty()) {
    const auto comma = declaration.find(',');
    std::string_view entry = Trim(declaration.substr(0, comma));
    declaration = comma == std::string_view::npos ? std::string_view{} : declaration.substr(comma + 1);
    if (entry.empty()) continue;
    if (const auto equals = entry.find('='); equals != std::string_view::npos) {
      const std::string_view value = Trim(entry.substr(equals + 1));
      std::from_chars(value.data(), value.data() + value.size(), next);
      entry = Trim(entry.substr(0, equals));
    }
    entries.emplace_back(entry, next++);
  }
}

// Needs at least one entry. The distance from the first value is tried as an index: with 5, 6, 7,
// the value 7 leads to place 2. A value below the first wraps to a huge unsigned number and fails
// the bounds check.
std::string_view EnumNames::NameOf(int value) const {
  // Most enumerations count up from their first value.
  if (const std::size_t place = std::size_t(value - entries.front().second);
      place < entries.size() && entries[place].second == value)
    return entries[place].first;
  for (const auto& [name, number] : entries)
    if (number == value) return name;
  return {};
}

std::optional<int> EnumNames::ValueOf(std::string_view name) const {
  for (const auto& [entry, number] : entries)
    if (entry == name) return number;
  return std::nullopt;
}

}  // namespace kestrune
