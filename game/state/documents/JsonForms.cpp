#include "game/state/documents/JsonForms.h"

#include <cctype>
#include <cmath>
#include <limits>

namespace kestrune {
namespace {

// Truth values and null count as numbers too.
std::string_view DigitsOf(const Json& json) {
  if (json.IsNumber()) return json.NumberText();
  if (json.IsText()) return json.AsText();
  if (json.IsBool() || json.IsNull()) return json.AsBool() ? "1" : "0";
  throw DocumentError("a number is expected");
}

[[noreturn]] void RefuseNumber(std::string_view digits) {
  throw DocumentError("'" + std::string(digits.substr(0, 40)) + "' is no number that fits");
}

template <std::floating_point Real>
Real ReadReal(const Json& json) {
  const auto number = ParseNumber<Real>(DigitsOf(json));
  if (!number || !std::isfinite(*number)) RefuseNumber(DigitsOf(json));
  return *number;
}

template <std::signed_integral Whole>
Whole ReadWhole(const Json& json) {
  if (const auto number = ParseNumber<Whole>(DigitsOf(json))) return *number;
  const double rounded = std::nearbyint(ReadReal<double>(json)), lowest = double(std::numeric_limits<Whole>::min());
  if (rounded < lowest || rounded >= -lowest) RefuseNumber(DigitsOf(json));
  return Whole(rounded);
}

}  // namespace

Unquoted::Unquoted(const Json& json) : value(json.IsText() ? &parsed : &json) {
  if (json.AsText().empty()) return;
  std::optional<Json> content = Json::Parse(json.AsText());
  if (!content) throw DocumentError("the text is no JSON");
  parsed = std::move(*content);
}

const std::vector<Json>& Unquoted::Items() const {
  if (!value->IsList()) throw DocumentError("a list is expected");
  return value->Items();
}

const std::vector<Json::Member>& Unquoted::Members() const {
  if (!value->IsObject()) throw DocumentError("an object is expected");
  return value->Members();
}

void ReadJson(const Json& json, bool& value) {
  if (!json.IsText()) {
    value = ReadReal<double>(json) != 0;
    return;
  }
  std::string word = json.AsText();
  for (char& letter : word) letter = char(std::tolower(static_cast<unsigned char>(letter)));
  if (word != "true" && word != "false") throw DocumentError("true or false is expected");
  value = word == "true";
}

void ReadJson(const Json& json, int& value) {
  value = ReadWhole<int>(json);
}
void ReadJson(const Json& json, std::int64_t& value) {
  value = ReadWhole<std::int64_t>(json);
}
void ReadJson(const Json& json, float& value) {
  value = ReadReal<float>(json);
}
void ReadJson(const Json& json, double& value) {
  value = ReadReal<double>(json);
}

void ReadJson(const Json& json, Decimal& value) {
  const auto exact = Decimal::Parse(DigitsOf(json));
  value = exact ? *exact : Decimal(ReadReal<double>(json));
}

void WriteJson(JsonWriter& json, Decimal value) {
  const std::string digits = value.ToText();
  json.Raw(digits.find('.') == std::string::npos ? digits + ".0" : digits);
}

void ReadJson(const Json& json, std::string& value) {
  if (json.IsNull() || json.IsList() || json.IsObject()) throw DocumentError("a text is expected");
  value = json.IsText() ? json.AsText() : json.Write();
}

}  // namespace kestrune
