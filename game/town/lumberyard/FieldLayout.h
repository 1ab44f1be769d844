#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "game/data/Item.h"

namespace kestrune {

// What stands on one cell of the lumberyard.
struct FieldCell {
  enum Kind { Tree, Rock, BonusItem, AreaBuff, SpeedBuff, TimeBuff };

  Kind kind = Tree;
  // Of a tree or rock: 0 to 2.
  int grade = 0;
  // Of a bonus item.
  Item item{};
  // Felled or picked up.
  bool isTaken = false;
};

// The cells of one run, column by column.
struct FieldLayout {
  static constexpr int Columns = 67, Rows = 55;
  // In world units: the position of the first cell along both axes, and the way to the next.
  static constexpr float Origin = 6, Spacing = 2;

  static FieldLayout Roll(int columns = Columns, int rows = Rows);

  int Index(int column, int row) const { return column * rows + row; }
  Vec2 Position(int index) const {
    return Vec2{Origin, Origin} + Vec2{float(index / rows), float(index % rows)} * Spacing;
  }

  int columns = 0, rows = 0;
  std::vector<FieldCell> cells;
};

}  // namespace kestrune
