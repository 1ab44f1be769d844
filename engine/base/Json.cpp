#include "engine/base/Json.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace kestrune {

namespace {

// Builds values from the parser's calls; the open containers stand on a stack.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json root;
  std::string error;

  bool null() override { return Put(Json()); }
  bool boolean(bool value) override { return Put(Json(value)); }
  bool number_integer(number_integer_t value) override { return Put(Json(value)); }
  bool number_unsigned(number_unsigned_t value) override { return Put(Json(value)); }
  bool number_float(number_float_t, const string_t& text) override { return Put(Json::FromNumberText(text)); }
  bool string(string_t& value) override { return Put(Json(std::move(value))); }
  bool binary(binary_t&) override { return false; }
  bool start_object(std::size_t) override { return Open(Json::MakeObject()); }
  bool start_array(std::size_t) override { return Open(Json::MakeList()); }
  bool key(string_t& value) override {
    open.back().key = std::move(value);
    return true;
  }
  bool end_object() override { return Close(); }
  bool end_array() override { return Close(); }
  bool parse_error(std::size_t position, const std::string&, const nlohmann::detail::exception& e) override {
    error = "at byte " + std::to_string(position) + ": " + e.what();
    return false;
  }

 private:
  // Deep nesting would exhaust the stack when the value is written or destroyed.
  static constexpr std::size_t MaxDepth = 200;
  struct Level {
    Json value;
    std::string key;
  };

  bool Put(Json value) {
    if (open.empty()) {
      root = std::move(value);
    } else if (Level& level = open.back(); level.value.IsList()) {
      level.value.Items().push_back(std::move(value));
    } else {
      level.value.Members().emplace_back(std::move(level.key), std::move(value));
    }
    return true;
  }
  bool Open(Json container) {
    if (open.size() >= MaxDepth) {
      error = "nested too deeply";
      return false;
    }
    open.push_back({std::move(container), {}});
    return true;
  }
  bool Close() {
    Json value = std::move(open.back().value);
    open.pop_back();
    return Put(std::move(value));
  }

  std::vector<Level> open;
};

template <class T>
std::string_view ShortestText(T number, char (&buffer)[40]) {
  if (!std::isfinite(number)) return "null";
  // Left to itself, to_chars writes 100000 as 1e+05.
  const bool isPlain = std::abs(number) >= T(1e-4) && std::abs(number) < T(1e15);
  char* end = (isPlain ? std::to_chars(buffer, buffer + 36, number, std::chars_format::fixed)
                       : std::to_chars(buffer, buffer + 36, number))
                  .ptr;
  if (std::string_view(buffer, end).find_first_of(".e") == std::string_view::npos) {
    *end++ = '.';
    *end++ = '0';
  }
  return {buffer, end};
}

}  // namespace

JsonWriter& JsonWriter::Open(char bracket) {
  Separate();
  text += bracket;
  needsComma = false;
  return *this;
}

JsonWriter& JsonWriter::Close(char bracket) {
  text += bracket;
  needsComma = true;
  return *this;
}

void JsonWriter::Separate() {
  if (needsComma) text += ',';
  needsComma = true;
}

JsonWriter& JsonWriter::Key(std::string_view key) {
  Value(key);
  text += ':';
  needsComma = false;
  return *this;
}

JsonWriter& JsonWriter::Value(std::string_view value) {
  Separate();
  text += '"';
  std::size_t plain = 0;
  for (std::size_t i = 0; i < value.size(); ++i) {
    const unsigned char c = value[i];
    if (c >= 0x20 && c != '"' && c != '\\') continue;
    text.append(value, plain, i - plain);
    plain = i + 1;
    switch (c) {
      case '"': text += "\\\""; break;
      case '\\': text += "\\\\"; break;
      case '\n': text += "\\n"; break;
      case '\r': text += "\\r"; break;
      case '\t': text += "\\t"; break;
      default: {
        constexpr char digits[] = "0123456789abcdef";
        text += "\\u00";
        text += digits[c >> 4];
        text += digits[c & 15];
      }
    }
  }
  text.append(value, plain);
  text += '"';
  return *this;
}

JsonWriter& JsonWriter::Value(double number) {
  char buffer[40];
  return Raw(ShortestText(number, buffer));
}

JsonWriter& JsonWriter::Value(float number) {
  char buffer[40];
  return Raw(ShortestText(number, buffer));
}

JsonWriter& JsonWriter::Raw(std::string_view json) {
  Separate();
  text += json;
  return *this;
}

Json Json::MakeList(std::vector<Json> items) {
  Json json;
  json.kind = Kind::List;
  json.items = std::move(items);
  return json;
}

Json Json::MakeObject(std::vector<Member> members) {
  Json json;
  json.kind = Kind::Object;
  json.members = std::move(members);
  return json;
}

Json Json::FromNumberText(std::string text) {
  Json json;
  json.kind = Kind::Number;
  json.text = std::move(text);
  return json;
}

std::optional<Json> Json::Parse(std::string_view text, std::string* error) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  Builder builder;
  if (nlohmann::json::sax_parse(text.begin(), text.end(), &builder) && builder.error.empty())
    return std::move(builder.root);
  if (error) *error = builder.error;
  return std::nullopt;
}

std::string Json::Write() const {
  JsonWriter writer;
  WriteTo(writer);
  return std::move(writer.Text());
}

void Json::WriteTo(JsonWriter& writer) const {
  switch (kind) {
    case Kind::Null: writer.Null(); break;
    case Kind::Bool: writer.Value(truth); break;
    case Kind::Number: writer.Raw(text); break;
    case Kind::Text: writer.Value(text); break;
    case Kind::List:
      writer.BeginList();
      for (const Json& item : items) item.WriteTo(writer);
      writer.EndList();
      break;
    case Kind::Object:
      writer.BeginObject();
      for (const auto& [key, value] : members) value.WriteTo(writer.Key(key));
      writer.EndObject();
      break;
  }
}

const std::string& Json::AsText() const {
  static const std::string empty;
  return IsText() ? text : empty;
}

void Json::Add(Json item) {
  if (IsNull()) kind = Kind::List;
  items.push_back(std::move(item));
}

const Json* Json::Find(std::string_view key) const {
  for (auto member = members.rbegin(); member != members.rend(); ++member)
    if (member->first == key) return &member->second;
  return nullptr;
}

const Json& Json::operator[](std::string_view key) const {
  static const Json null;
  const Json* member = Find(key);
  return member ? *member : null;
}

Json& Json::Set(std::string_view key, Json value) {
  if (IsNull()) kind = Kind::Object;
  if (Json* member = Find(key)) return *member = std::move(value);
  return members.emplace_back(std::string(key), std::move(value)).second;
}

void Json::Remove(std::string_view key) {
  std::erase_if(members, [&](const Member& member) { return member.first == key; });
}

}  // namespace kestrune
