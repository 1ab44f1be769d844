#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <system_error>

#include "engine/base/Json.h"

namespace kestrune {

// The server sends some values as they are and some as texts, and may change its mind.

// A number, or the digits of one in a text.
template <class T>
std::optional<T> ServerNumber(const Json& value) {
  if (!value.IsText()) return value.ToNumber<T>();
  T number{};
  const std::string& text = value.AsText();
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}
template <class T>
T ServerNumber(const Json& value, T otherwise) {
  return ServerNumber<T>(value).value_or(otherwise);
}

// A text's content, or the JSON text of any other value; empty when there is none.
inline std::string ServerText(const Json& value) {
  if (value.IsNull()) return {};
  return value.IsText() ? value.AsText() : value.Write();
}

// A list or object, placed directly or inside a text; null when a text holds no JSON.
inline Json ServerJson(const Json& value) {
  return value.IsText() ? Json::Parse(value.AsText()).value_or(Json()) : value;
}

}  // namespace kestrune
