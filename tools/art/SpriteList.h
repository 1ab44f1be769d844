#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "tools/art/Words.h"

namespace kestrune {

// One picture of a sprite: an emoji, an SVG file or a sprite named earlier, and what is done to it.
struct SpriteLayer {
  std::string picture;
  Words options;
};

struct SpriteRecipe {
  std::string name, place;  // where it stands, for messages
  std::vector<SpriteLayer> layers;
};

// Reads "name: picture option=value + picture ..." lines. "let word = text" names a text for later lines, here and in
// the lists read afterwards. A line with lists in braces, {a,b,c} or {0..9}, gives one sprite for each place in them.
std::vector<SpriteRecipe> ReadSpriteList(std::string_view text, std::string_view file, Words& words);

}  // namespace kestrune
