#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/base/Vector.h"
#include "tools/Recipe.h"

// Pieces of a template's JSON.

namespace kestrune {

// To a hundredth, which is less than a pixel.
Json Rounded(float number);
Json Pair(Vec2 place);
Json Node(std::string name, Vec2 at = {});
// Adds to the list of that name, which it begins where there is none.
void Append(Json& object, std::string_view list, Json item);
// The options that begin with a capital letter are fields of a component, written as in a template.
void SetFields(Json& component, const RecipeLayer& layer);

// "x,y"
Vec2 ReadPair(const RecipeLayer& layer, std::string_view option, Vec2 otherwise = {});

}  // namespace kestrune
