#pragma once

#include "engine/ui/LayoutGroup.h"

namespace kestrune {

// Children in cells of one size, row by row from the top.
class GridLayout : public LayoutGroup {
  CONTENT(GridLayout);

 public:
  Vec2 Arrange() override;

 private:
  FIELD_AS(Cell, Vec2, cell, 100, 100);
  FIELD_AS(Spacing, Vec2, spacing);
  FIELD_AS(Padding, Edges, padding);
  // As many as fit beside one another when 0.
  FIELD_AS(Columns, int, columns);
  FIELD_AS(Align, Spot, align, 0, 1);
};

}  // namespace kestrune
