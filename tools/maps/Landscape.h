#pragma once

#include <array>
#include <functional>

#include "engine/base/Json.h"
#include "engine/navigation/NavShape.h"
#include "tools/maps/Island.h"
#include "tools/maps/SeededRandom.h"
#include "tools/maps/Theme.h"

namespace kestrune {

// Paints an island in a theme, and keeps track of where there is still room on it. What blocks the way goes into the
// navigation shape. Places are from the island's centre.
class Landscape {
 public:
  // What lies on the ground, from the bottom up.
  enum Sheet { Sea, Land, Road, Details, Shade, SheetCount };

  Landscape(const Theme& theme, const Island& island, SeededRandom& random, NavShape& navigation);

  // A thing of the theme, or a picture.
  void Put(const RecipeLayer& thing, Vec2 place);
  // Grass, pebbles and ripples, which are in nobody's way.
  void StrewFlatThings();
  // Trees and rocks, wherever nothing has been put or kept.
  void StrewStandingThings();

  // The free place nearest to the wanted one, which then stays free.
  Vec2 Keep(Vec2 wanted, float radius);
  void Reserve(Vec2 place, float radius) { taken.push_back({place, radius}); }

  Json SheetNode(Sheet sheet) const;
  Json PropsNode() const;

 private:
  struct Spot {
    Vec2 place;
    float radius;
  };
  // Where a thing stands, how large and which way round. Its parts are placed relative to this.
  struct Stand {
    Vec2 place;
    float scale = 1, side = 1;
    Sheet sheet = Details;
  };

  void PaintSea();
  void PaintBridge();
  void AddPatch(Sheet sheet, std::string_view colors, const std::vector<Vec2>& outline);
  void Put(const RecipeLayer& thing, Stand stand, int depth = 0);
  void PutPatch(const RecipeLayer& thing, const Stand& stand);
  void PutPicture(const RecipeLayer& thing, const Stand& stand);
  void Stamp(Sheet sheet, const RecipeLayer& picture, Vec2 place, float scale);
  void Block(std::vector<Vec2> outline);
  // Tries one place in so many square units for each thing of a line.
  void Strew(std::string_view line, Sheet sheet, const std::function<bool(Vec2, float room)>& fits);
  void LeaveBare(Vec2 place, Vec2 half);
  static bool Touches(const std::vector<Spot>& spots, Vec2 place, float radius);
  bool IsFree(Vec2 place, float radius) const {
    return !Touches(taken, place, radius) && !Touches(bare, place, radius);
  }

  const Theme& theme;
  const Island& island;
  SeededRandom& random;
  NavShape& navigation;
  // Where something stands, and where nothing is to be strewn.
  std::vector<Spot> taken, bare;
  std::array<Json, SheetCount> sheets;
  std::vector<Json> props;
};

}  // namespace kestrune
