#include "engine/ui/Spot.h"

#include <optional>
#include <sstream>

namespace kestrune {

namespace {

struct Words {
  std::optional<float> x, y;
  bool stretch = false;
};

std::optional<Words> ReadWords(const std::string& text) {
  Words words;
  std::istringstream stream(text);
  std::string word;
  while (stream >> word) {
    if (word == "left")
      words.x = 0;
    else if (word == "right")
      words.x = 1;
    else if (word == "bottom")
      words.y = 0;
    else if (word == "top")
      words.y = 1;
    else if (word == "stretch")
      words.stretch = true;
    else if (word != "center")
      return std::nullopt;
  }
  return text.empty() ? std::nullopt : std::optional(words);
}

std::vector<float> ReadNumbers(const Json& value) {
  std::vector<float> numbers;
  for (const Json& item : value.Items())
    if (const auto number = item.ToNumber<float>()) numbers.push_back(*number);
  return numbers;
}

}  // namespace

void ContentType<Spot>::Read(Spot& field, const Json& value, ContentReader& reader) {
  if (const auto words = ReadWords(value.AsText()); words && !words->stretch)
    field = {words->x.value_or(0.5f), words->y.value_or(0.5f)};
  else if (const auto numbers = ReadNumbers(value); numbers.size() == 2)
    field = {numbers[0], numbers[1]};
  else
    reader.Error("wants a place such as \"top left\"");
}

void ContentType<Anchor>::Read(Anchor& field, const Json& value, ContentReader& reader) {
  if (const auto words = ReadWords(value.AsText())) {
    const float low = words->stretch ? 0 : 0.5f, high = words->stretch ? 1 : 0.5f;
    field = {{words->x.value_or(low), words->y.value_or(low)}, {words->x.value_or(high), words->y.value_or(high)}};
  } else if (const auto numbers = ReadNumbers(value); numbers.size() == 2) {
    field = Spot{numbers[0], numbers[1]};
  } else if (numbers.size() == 4) {
    field = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
  } else {
    reader.Error("wants an anchor such as \"top left\" or \"stretch\"");
  }
}

void ContentType<Edges>::Read(Edges& field, const Json& value, ContentReader& reader) {
  if (const auto all = value.ToNumber<float>())
    field = {*all, *all, *all, *all};
  else if (const auto numbers = ReadNumbers(value); numbers.size() == 4)
    field = {numbers[0], numbers[1], numbers[2], numbers[3]};
  else
    reader.Error("wants one number or four: left, bottom, right, top");
}

}  // namespace kestrune
