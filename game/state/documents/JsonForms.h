#pragma once

#include <algorithm>
#include <array>
#include <charconv>
#include <concepts>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Decimal.h"
#include "engine/base/Json.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Held.h"

// How values stand in saved documents. `WriteJson` has one form for each; `ReadJson` takes what older versions of the
// game wrote too: numbers as text, fractions for whole numbers, lists and maps inside a text.

namespace kestrune {

struct DocumentError : std::runtime_error {
  using runtime_error::runtime_error;
};

// The whole text must be the number.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc{} && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// The value itself, or what it holds when it is a text; an empty text holds null.
class Unquoted {
 public:
  explicit Unquoted(const Json& value);
  Unquoted(const Unquoted&) = delete;

  const Json& operator*() const { return *value; }
  const Json* operator->() const { return value; }
  // These throw for any other kind.
  const std::vector<Json>& Items() const;
  const std::vector<Json::Member>& Members() const;

 private:
  Json parsed;
  const Json* value;
};

void ReadJson(const Json& json, bool& value);
void ReadJson(const Json& json, int& value);
void ReadJson(const Json& json, std::int64_t& value);
void ReadJson(const Json& json, float& value);
void ReadJson(const Json& json, double& value);
void ReadJson(const Json& json, Decimal& value);
void ReadJson(const Json& json, std::string& value);
void WriteJson(JsonWriter& json, Decimal value);

template <class T>
  requires std::is_arithmetic_v<T> || std::same_as<T, std::string>
void WriteJson(JsonWriter& json, const T& value) {
  json.Value(value);
}

// --- Enumerations go by number, and by name where they are the key of a map.

template <NamedEnum E>
std::optional<E> ParseEnumOrNumber(std::string_view text) {
  const auto number = ParseNumber<int>(text);
  return number ? std::optional(E(*number)) : ParseEnum<E>(text);
}
template <NamedEnum E>
void WriteJson(JsonWriter& json, E value) {
  json.Value(int(value));
}
template <NamedEnum E>
void ReadJson(const Json& json, E& value) {
  int number = 0;
  if (const auto named = ParseEnum<E>(json.AsText())) {
    number = int(*named);
  } else {
    ReadJson(json, number);
  }
  value = E(number);
}

// --- A record names its stored members in a function `VisitMembers(record, visit)`. Those that are absent or null
// keep their values.

template <class T, class Record>
concept RecordOf = std::derived_from<std::remove_const_t<T>, Record>;
template <class T>
concept JsonRecord = requires(T& record) { VisitMembers(record, [](std::string_view, auto&&) {}); };

template <JsonRecord T>
void WriteJson(JsonWriter& json, const T& record) {
  json.BeginObject();
  VisitMembers(record, [&](std::string_view name, const auto& member) { WriteJson(json.Key(name), member); });
  json.EndObject();
}
template <JsonRecord T>
void ReadJson(const Json& json, T& record) {
  if (!json.IsObject()) throw DocumentError("a record is expected");
  VisitMembers(record, [&](std::string_view name, auto&& member) {
    if (const Json& value = json[name]; !value.IsNull()) ReadJson(value, member);
  });
}

template <class T>
void WriteJson(JsonWriter& json, const Held<T>& record) {
  WriteJson(json, *record);
}
template <class T>
void ReadJson(const Json& json, Held<T>& record) {
  record = Held<T>::Make();
  ReadJson(json, *record);
}

template <class T>
void WriteJson(JsonWriter& json, const std::optional<T>& value) {
  value ? WriteJson(json, *value) : void(json.Null());
}
template <class T>
void ReadJson(const Json& json, std::optional<T>& value) {
  json.IsNull() ? value.reset() : ReadJson(json, value.emplace());
}

// --- Lists.

template <class List>
void WriteItems(JsonWriter& json, const List& list) {
  json.BeginList();
  for (const typename List::value_type& item : list) WriteJson(json, item);
  json.EndList();
}
template <class T>
void WriteJson(JsonWriter& json, const std::vector<T>& list) {
  WriteItems(json, list);
}
template <class T, std::size_t size>
void WriteJson(JsonWriter& json, const std::array<T, size>& list) {
  WriteItems(json, list);
}

template <class T>
void ReadJson(const Json& json, std::vector<T>& list) {
  const Unquoted stored(json);
  std::vector<T> read;
  for (const Json& item : stored.Items()) {
    T value{};
    ReadJson(item, value);
    read.push_back(std::move(value));
  }
  list = std::move(read);
}
// Takes as many as fit.
template <class T, std::size_t size>
void ReadJson(const Json& json, std::array<T, size>& list) {
  std::vector<T> read;
  ReadJson(json, read);
  std::copy_n(read.begin(), std::min(size, read.size()), list.begin());
}

// --- Maps.

template <class Key, class T, class Less>
void WriteJson(JsonWriter& json, const std::map<Key, T, Less>& map) {
  json.BeginObject();
  for (const auto& [key, value] : map) {
    if constexpr (std::same_as<Key, std::string>) {
      json.Key(key);
    } else if constexpr (NamedEnum<Key>) {
      const std::string_view name = NameOf(key);
      name.empty() ? json.Key(std::to_string(int(key))) : json.Key(name);
    } else {
      json.Key(std::to_string(key));
    }
    WriteJson(json, value);
  }
  json.EndObject();
}

template <class Key, class T, class Less>
void ReadJson(const Json& json, std::map<Key, T, Less>& map) {
  const Unquoted stored(json);
  // Some servers cannot tell an empty map from an empty list.
  if (stored->IsList() && stored->Items().empty()) return map.clear();
  std::map<Key, T, Less> read;
  for (const auto& [name, value] : stored.Members()) {
    if constexpr (std::same_as<Key, std::string>) {
      ReadJson(value, read[name]);
    } else if constexpr (NamedEnum<Key>) {
      if (const auto key = ParseEnumOrNumber<Key>(name)) ReadJson(value, read[*key]);
    } else {
      const auto key = ParseNumber<Key>(name);
      if (!key) throw DocumentError("the key '" + name + "' is no number");
      ReadJson(value, read[*key]);
    }
  }
  map = std::move(read);
}

template <class T>
std::string ToJsonText(const T& value) {
  JsonWriter json;
  WriteJson(json, value);
  return std::move(json.Text());
}

}  // namespace kestrune
