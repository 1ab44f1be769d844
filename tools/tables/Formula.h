#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace kestrune {

// What a formula works with: a number, a text, or a list of both.
struct Value {
  std::variant<double, std::string, std::vector<Value>> content;

  Value() = default;
  Value(double number) : content(number) {}
  Value(std::string text) : content(std::move(text)) {}
  Value(std::vector<Value> list) : content(std::move(list)) {}
  // A number where the text is one.
  static Value Read(std::string_view text);

  // Throws when it is no number.
  double Number() const;
  std::string Text() const;
};

// Where a formula finds its words. Functions get their arguments, plain words none.
using Words = std::function<Value(std::string_view word, const std::vector<Value>& arguments)>;

// Works out "nice(20 * 1.1 ^ Level)" or "metals[grade]". Knows + - * / % ^, comparisons (1 or 0), "a ? b : c", brackets
// for the places of a list, and the functions round, floor, ceil, min, max, abs, exp, sqrt and nice, which leaves two
// digits. Throws what is wrong.
Value Evaluate(std::string_view formula, const Words& words);

}  // namespace kestrune
