#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/base/Settings.h"

namespace kestrune {

// One of the device's settings as a named constant: an int, a float or a string.
template <class T>
struct Setting {
  std::string_view key;

  T Get(T otherwise = {}) const {
    if constexpr (std::same_as<T, int>) return Settings::GetInt(key, otherwise);
    if constexpr (std::same_as<T, float>) return Settings::GetFloat(key, otherwise);
    if constexpr (std::same_as<T, std::string>) return Settings::GetText(key, otherwise);
  }
  void Set(const T& value) const {
    if constexpr (std::same_as<T, int>) Settings::SetInt(key, value);
    if constexpr (std::same_as<T, float>) Settings::SetFloat(key, value);
    if constexpr (std::same_as<T, std::string>) Settings::SetText(key, value);
  }
  void Delete() const { Settings::Delete(key); }
};

}  // namespace kestrune
