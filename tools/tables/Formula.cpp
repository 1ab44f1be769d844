#include "tools/tables/Formula.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>
#include <ranges>
#include <stdexcept>

#include "engine/base/TextFormat.h"

namespace kestrune {

namespace {

std::optional<Value> CallFunction(std::string_view name, const std::vector<Value>& arguments) {
  const auto numbers = arguments | std::views::transform(&Value::Number);
  if (name == "min") return std::ranges::min(numbers);
  if (name == "max") return std::ranges::max(numbers);
  if (arguments.size() > 1) return std::nullopt;
  const auto number = [&] { return arguments[0].Number(); };
  if (name == "round") return std::round(number());
  if (name == "floor") return std::floor(number());
  if (name == "ceil") return std::ceil(number());
  if (name == "abs") return std::abs(number());
  if (name == "exp") return std::exp(number());
  if (name == "sqrt") return std::sqrt(number());
  if (name == "nice") {
    if (std::abs(number()) < 100) return std::round(number());
    const double unit = std::pow(10, std::floor(std::log10(std::abs(number()))) - 1);
    return std::round(number() / unit) * unit;
  }
  return std::nullopt;
}

// Goes through the formula once, from the loosest operator to the tightest.
class Reader {
 public:
  Reader(std::string_view formula, const Words& words) : rest(formula), words(words) {}

  Value All() {
    Value value = Choice();
    if (!Peek().empty()) throw std::runtime_error(fmt::format("\"{}\" is left over", rest));
    return value;
  }

 private:
  Value Choice() {
    Value value = Comparison();
    if (!Take("?")) return value;
    Value yes = Choice();
    Expect(":");
    Value no = Choice();
    return value.Number() != 0 ? yes : no;
  }
  Value Comparison() {
    Value left = Sum();
    for (;;) {
      if (Take("<="))
        left = double(left.Number() <= Sum().Number());
      else if (Take(">="))
        left = double(left.Number() >= Sum().Number());
      else if (Take("=="))
        left = double(left.Text() == Sum().Text());
      else if (Take("<"))
        left = double(left.Number() < Sum().Number());
      else if (Take(">"))
        left = double(left.Number() > Sum().Number());
      else
        return left;
    }
  }
  Value Sum() {
    Value left = Product();
    for (;;) {
      if (Take("+"))
        left = left.Number() + Product().Number();
      else if (Take("-"))
        left = left.Number() - Product().Number();
      else
        return left;
    }
  }
  Value Product() {
    Value left = Power();
    for (;;) {
      if (Take("*"))
        left = left.Number() * Power().Number();
      else if (Take("/"))
        left = left.Number() / Power().Number();
      else if (Take("%"))
        left = std::fmod(left.Number(), Power().Number());
      else
        return left;
    }
  }
  Value Power() {
    if (Take("-")) return -Power().Number();
    Value base = Place();
    return Take("^") ? Value(std::pow(base.Number(), Power().Number())) : base;
  }
  Value Place() {
    Value value = Single();
    while (Take("[")) {
      const auto* list = std::get_if<std::vector<Value>>(&value.content);
      if (!list) throw std::runtime_error("only lists have places");
      const double place = Choice().Number();
      Expect("]");
      if (place < 0 || place >= double(list->size()))
        throw std::runtime_error(fmt::format("the list has no place {}", place));
      value = Value(list->at(std::size_t(place)));
    }
    return value;
  }
  Value Single() {
    if (Take("(")) {
      Value value = Choice();
      Expect(")");
      return value;
    }
    const std::string_view text = Peek();
    std::size_t length = 0;
    while (length < text.size() &&
           (std::isalnum(static_cast<unsigned char>(text[length])) || text[length] == '_' || text[length] == '.'))
      ++length;
    if (length == 0) throw std::runtime_error(fmt::format("\"{}\" is no value", text));
    const std::string_view word = text.substr(0, length);
    rest = text.substr(length);
    if (std::isdigit(static_cast<unsigned char>(word[0]))) return Value(Value::Read(word).Number());
    std::vector<Value> arguments;
    if (Take("(")) {
      do arguments.push_back(Choice());
      while (Take(","));
      Expect(")");
      if (auto value = CallFunction(word, arguments)) return *value;
    }
    return words(word, arguments);
  }

  std::string_view Peek() {
    rest.remove_prefix(std::min(rest.find_first_not_of(' '), rest.size()));
    return rest;
  }
  bool Take(std::string_view sign) {
    if (!Peek().starts_with(sign)) return false;
    rest.remove_prefix(sign.size());
    return true;
  }
  void Expect(std::string_view sign) {
    if (!Take(sign)) throw std::runtime_error(fmt::format("\"{}\" is missing before \"{}\"", sign, rest));
  }

  std::string_view rest;
  const Words& words;
};

}  // namespace

Value Value::Read(std::string_view text) {
  double number;
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, number);
  if (result.ec == std::errc{} && result.ptr == end) return number;
  return std::string(text);
}

double Value::Number() const {
  if (const double* number = std::get_if<double>(&content)) return *number;
  throw std::runtime_error(fmt::format("\"{}\" is no number", Text()));
}

std::string Value::Text() const {
  if (const double* number = std::get_if<double>(&content)) return NumberText(std::round(*number * 10000) / 10000);
  if (const std::string* text = std::get_if<std::string>(&content)) return *text;
  return "a list";
}

Value Evaluate(std::string_view formula, const Words& words) {
  return Reader(formula, words).All();
}

}  // namespace kestrune
