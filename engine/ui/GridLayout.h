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
  // A last row that is not full is aligned by itself, instead of beginning in the first column.
  FIELD_AS(AlignsLastRow, bool, alignsLastRow);
  // Hidden children keep their cells, so that nothing moves when they appear.
  FIELD_AS(KeepsCells, bool, keepsCells);
};

}  // namespace kestrune
