#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "tools/Recipe.h"
#include "tools/art/EmojiFont.h"
#include "tools/art/Picture.h"

namespace kestrune {

struct PaintedSprite {
  std::string name;
  Picture picture;
  std::array<double, 2> pivot{0.5, 0.5};
  std::array<int, 4> border{};  // left, bottom, right, top
};

// Paints sprites from their recipes. Later ones may use earlier ones as pictures.
class SpritePainter {
 public:
  // `words` are known to every SVG file in the folder.
  SpritePainter(std::filesystem::path folder, Words words);

  void Paint(const Recipe& recipe);
  const std::vector<PaintedSprite>& Sprites() const { return sprites; }

 private:
  Picture Load(const RecipeLayer& layer);
  Picture DrawSvg(const RecipeLayer& layer);

  std::filesystem::path folder;
  Words words;
  EmojiFont emoji;
  std::vector<PaintedSprite> sprites;
  std::map<std::string, std::size_t, std::less<>> places;
  std::map<std::string, std::string> files;
};

}  // namespace kestrune
