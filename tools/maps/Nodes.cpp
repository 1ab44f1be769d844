/*
 * Builds the small pieces of JSON that the map tools put together: places, named nodes, lists and
 * component fields. Node writes its place through Pair, and Pair through Rounded, so 1.239 comes
 * out as 1.24.
 */
#include "tools/maps/Nodes.h"

#include <cctype>
#include <cmath>

namespace kestrune {

Json Rounded(float number) {
  return std::round(double(number) * 100) / 100;
}

Json Pair(Vec2 place) {
  return Json::MakeList({Rounded(place.x), Rounded(place.y)});
}

Json Node(std::string name, Vec2 at) {
  Json node = Json::MakeObject({{"name", std::move(name)}});
  // A node at the origin gets no "at" at all.
  if (at != Vec2{}) node.Set("at", Pair(at));
  return node;
}

void Append(Json& object, std::string_view list, Json item) {
  Json* found = object.Find(list);
  (found ? *found : object.Set(list, Json::MakeList())).Add(std::move(item));
}

void SetFields(Json& component, const RecipeLayer& layer) {
  // Text that parses as JSON keeps its type, so "5" becomes a number; other text stays a string.
  for (const auto& [option, text] : layer.options)
    if (std::isupper(option[0])) component.Set(option, Json::Parse(text).value_or(Json(text)));
}

Vec2 ReadPair(const RecipeLayer& layer, std::string_view option, Vec2 otherwise) {
  if (!layer.Has(option)) return otherwise;
  const std::vector<double> numbers = layer.Numbers(option, 2);
  return {float(numbers[0]), float(numbers[1])};
}

}  // namespace kestrune
