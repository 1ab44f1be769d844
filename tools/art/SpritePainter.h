#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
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
  // Pixels for each unit of length.
  double detail = 1;
  // The upper left corner on the figure that the sprite is a part of.
  std::array<double, 2> home{};

  double Width() const { return picture.Width() / detail; }
  double Height() const { return picture.Height() / detail; }
};

// Paints the sprites of one list when they are asked for. They may use each other and those of other lists as pictures.
class SpritePainter {
 public:
  using All = std::vector<std::unique_ptr<SpritePainter>>;

  // `all` are the painters of all lists, this one too.
  SpritePainter(std::filesystem::path list, Words style, const All& all);

  const std::filesystem::path& List() const { return list; }
  const std::vector<Recipe>& Recipes() const { return recipes; }
  // The files from which the sprites are painted.
  std::set<std::filesystem::path> Inputs() const;
  const PaintedSprite& Paint(std::string_view name);

 private:
  struct Entry {
    const Recipe* recipe = nullptr;
    std::optional<PaintedSprite> sprite = {};
    bool started = false;
  };

  SpritePainter* OwnerOf(std::string_view sprite) const;
  void AddInputs(const Recipe& recipe, std::set<std::filesystem::path>& files) const;
  PaintedSprite Paint(const Recipe& recipe);
  void PaintLayer(const RecipeLayer& layer, PaintedSprite& sprite);
  Picture Load(const RecipeLayer& layer);
  Picture DrawSvg(const RecipeLayer& layer);

  std::filesystem::path list;
  Words words;
  const All& all;
  std::vector<Recipe> recipes;
  std::map<std::string, Entry, std::less<>> entries;
  EmojiFont emoji;
  std::map<std::string, std::string> files;
};

}  // namespace kestrune
