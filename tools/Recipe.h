#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Color.h"
#include "tools/Words.h"

namespace kestrune {

// One thing to take and what is done to it, such as a picture of a sprite or a tone of a sound.
struct RecipeLayer {
  std::string what;
  Words options;

  bool Has(std::string_view option) const { return options.contains(option); }
  // These throw when the option does not read as asked for.
  std::vector<double> Numbers(std::string_view option, std::size_t count) const;
  double Number(std::string_view option, double otherwise) const;
  const std::string& Text(std::string_view option, const std::string& otherwise) const;
  // "#RRGGBB,4"
  std::pair<Color, double> ColorAndNumber(std::string_view option) const;
};

struct Recipe {
  std::string name, place;  // where it stands, for messages
  std::vector<RecipeLayer> layers;
};

// Reads "name: what option=value + what ..." lines. "let word = text" names a text for later lines, here and in the
// lists read afterwards. A line with lists in braces, {a,b,c} or {0..9}, gives one recipe for each place in them.
std::vector<Recipe> ReadRecipes(std::string_view text, std::string_view file, Words& words);

// Cuts at every separator; empty pieces stay.
std::vector<std::string> Split(std::string_view text, char separator);

}  // namespace kestrune
