#pragma once

#include <charconv>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace kestrune {

// Writes JSON text directly, without building a tree first. Members stand in the order of the calls.
class JsonWriter {
 public:
  JsonWriter& BeginObject() { return Open('{'); }
  JsonWriter& EndObject() { return Close('}'); }
  JsonWriter& BeginList() { return Open('['); }
  JsonWriter& EndList() { return Close(']'); }
  JsonWriter& Key(std::string_view key);

  JsonWriter& Null() { return Raw("null"); }
  JsonWriter& Value(bool value) { return Raw(value ? "true" : "false"); }
  JsonWriter& Value(std::string_view text);
  JsonWriter& Value(const char* text) { return Value(std::string_view(text)); }
  JsonWriter& Value(const std::string& text) { return Value(std::string_view(text)); }
  template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
  JsonWriter& Value(T number) {
    char buffer[24];
    return Raw({buffer, std::to_chars(buffer, buffer + sizeof buffer, number).ptr});
  }
  // The shortest text that reads back as the same number; a whole value keeps its ".0".
  JsonWriter& Value(double number);
  JsonWriter& Value(float number);

  template <class T>
  JsonWriter& Member(std::string_view key, const T& value) {
    return Key(key).Value(value);
  }

  // Puts ready JSON text in the place of a value.
  JsonWriter& Raw(std::string_view json);

  std::string& Text() { return text; }

 private:
  JsonWriter& Open(char bracket);
  JsonWriter& Close(char bracket);
  void Separate();

  std::string text;
  bool needsComma = false;
};

// A JSON value that keeps the order of members and the exact text of numbers.
class Json {
 public:
  enum class Kind : std::uint8_t { Null, Bool, Number, Text, List, Object };
  using Member = std::pair<std::string, Json>;

  Json() = default;
  Json(std::nullptr_t) {}
  Json(const char* value) : kind(Kind::Text), text(value) {}
  Json(std::string_view value) : kind(Kind::Text), text(value) {}
  Json(std::string value) : kind(Kind::Text), text(std::move(value)) {}
  template <class T>
    requires std::is_arithmetic_v<T>
  Json(T value) {
    if constexpr (std::is_same_v<T, bool>) {
      kind = Kind::Bool;
      truth = value;
    } else {
      kind = Kind::Number;
      text = std::move(JsonWriter().Value(value).Text());
    }
  }
  static Json MakeList(std::vector<Json> items = {});
  static Json MakeObject(std::vector<Member> members = {});
  static Json FromNumberText(std::string text);

  // Nothing when the text is not JSON; the reason goes to `error`.
  static std::optional<Json> Parse(std::string_view text, std::string* error = nullptr);
  std::string Write() const;
  void WriteTo(JsonWriter& writer) const;

  Kind GetKind() const { return kind; }
  bool IsNull() const { return kind == Kind::Null; }
  bool IsBool() const { return kind == Kind::Bool; }
  bool IsNumber() const { return kind == Kind::Number; }
  bool IsText() const { return kind == Kind::Text; }
  bool IsList() const { return kind == Kind::List; }
  bool IsObject() const { return kind == Kind::Object; }

  // The value when it has that very kind, else the fall-back.
  bool AsBool(bool otherwise = false) const { return IsBool() ? truth : otherwise; }
  const std::string& AsText() const;
  // A number out of T's range, or with a fraction where T is whole, gives nothing.
  template <class T>
  std::optional<T> ToNumber() const {
    if (!IsNumber()) return std::nullopt;
    T value{};
    const char* end = text.data() + text.size();
    const auto result = std::from_chars(text.data(), end, value);
    if (result.ec != std::errc{} || result.ptr != end) return std::nullopt;
    return value;
  }
  template <class T>
  T AsNumber(T otherwise = {}) const {
    return ToNumber<T>().value_or(otherwise);
  }
  // The number exactly as it was written.
  const std::string& NumberText() const { return text; }

  // Items of a list; empty for every other kind.
  const std::vector<Json>& Items() const { return items; }
  std::vector<Json>& Items() { return items; }
  void Add(Json item);

  // Members of an object in their order; empty for every other kind.
  const std::vector<Member>& Members() const { return members; }
  std::vector<Member>& Members() { return members; }
  // A null pointer when there is no such member; the last one wins where a key stands twice.
  const Json* Find(std::string_view key) const;
  Json* Find(std::string_view key) { return const_cast<Json*>(std::as_const(*this).Find(key)); }
  // The member, or a null value.
  const Json& operator[](std::string_view key) const;
  // Replaces the member in its place or adds it at the end.
  Json& Set(std::string_view key, Json value);
  void Remove(std::string_view key);

  bool operator==(const Json&) const = default;

 private:
  Kind kind = Kind::Null;
  bool truth = false;
  std::string text;
  std::vector<Json> items;
  std::vector<Member> members;
};

}  // namespace kestrune
