#pragma once

#include <concepts>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

namespace kestrune {

// The names of an enumeration in the order of their declaration.
class EnumNames {
 public:
  // Takes the text between the braces of the declaration: "None, Gold = 300001, Dia".
  explicit EnumNames(std::string_view declaration);

  // An empty text for a value without a name.
  std::string_view NameOf(int value) const;
  std::optional<int> ValueOf(std::string_view name) const;
  const std::vector<std::pair<std::string_view, int>>& All() const { return entries; }

 private:
  std::vector<std::pair<std::string_view, int>> entries;
};

template <class E>
concept NamedEnum = requires(E value) {
  { NamesOf(value) } -> std::same_as<const EnumNames&>;
};

template <NamedEnum E>
std::string_view NameOf(E value) {
  return NamesOf(value).NameOf(int(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view name) {
  const auto value = NamesOf(E{}).ValueOf(name);
  return value ? std::optional(E(*value)) : std::nullopt;
}

}  // namespace kestrune

// Declares a scoped enumeration whose names can be read and written: ENUM(HeroClass, Novice, Adventurer, Warrior);
// values are plain numbers.
#define ENUM(Name, ...)                                    \
  enum class Name : int { __VA_ARGS__ };                   \
  [[maybe_unused]] inline const EnumNames& NamesOf(Name) { \
    static const EnumNames names(#__VA_ARGS__);            \
    return names;                                          \
  }                                                        \
  static_assert(true)

// The same inside a class.
#define INNER_ENUM(Name, ...)                              \
  enum class Name : int { __VA_ARGS__ };                   \
  [[maybe_unused]] friend const EnumNames& NamesOf(Name) { \
    static const EnumNames names(#__VA_ARGS__);            \
    return names;                                          \
  }                                                        \
  static_assert(true)
