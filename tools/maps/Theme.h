#pragma once

#include <fmt/format.h>

#include <stdexcept>

#include "tools/Recipe.h"

namespace kestrune {

// What a kind of land looks like: its colours, its things and how they are strewn. Of two lines with one name the later
// one holds.
class Theme {
 public:
  explicit Theme(const std::vector<Recipe>& recipes) {
    for (const Recipe& recipe : recipes) lines[recipe.name] = recipe.layers;
  }

  bool Has(std::string_view name) const { return lines.contains(name); }
  const std::vector<RecipeLayer>& operator[](std::string_view name) const {
    const auto found = lines.find(name);
    if (found == lines.end()) throw std::runtime_error(fmt::format("the theme has no \"{}\"", name));
    return found->second;
  }

 private:
  std::map<std::string, std::vector<RecipeLayer>, std::less<>> lines;
};

}  // namespace kestrune
