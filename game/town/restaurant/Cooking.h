#pragma once

#include <array>

namespace kestrune {

struct CookLevelData;
struct DishData;

// The rules of the kitchen.
namespace Cooking {

constexpr int IngredientCount = 5, GradeCount = 5;

// The row of the restaurant's level; null when the table has none.
const CookLevelData* LevelRow();
void UseIngredients();
// One level at most, and none beyond the last.
void AddExp();
// Any open dish up to a rolled grade; null when the tables offer none.
const DishData* GetDish();
// Of 10,000 dishes of a restaurant of that level, so many are of each grade.
std::array<double, GradeCount> GradeChances(int level);

}  // namespace Cooking

}  // namespace kestrune
