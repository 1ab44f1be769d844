#pragma once

#include "engine/ui/LayoutGroup.h"

namespace kestrune {

// What rows and columns have in common.
class LinearLayout : public LayoutGroup {
  CONTENT(LinearLayout);

 public:
  float Spacing() const { return spacing; }
  Vec2 Arrange() override;

 protected:
  virtual float Vec2::* Along() const = 0;

 private:
  float Vec2::* Across() const { return Along() == &Vec2::x ? &Vec2::y : &Vec2::x; }
  Vec2 SizeOf(Rect& child, float room);

  FIELD_AS(Spacing, float, spacing);
  FIELD_AS(Padding, Edges, padding);
  // Where the children stand when there is room left.
  FIELD_AS(Align, Spot, align, 0, 1);
  // Makes the children as wide as the column, or as high as the row.
  FIELD_AS(Stretch, bool, stretch);
};

// Children side by side.
class RowLayout : public LinearLayout {
  CONTENT(RowLayout);
  float Vec2::* Along() const override { return &Vec2::x; }
};

// Children one below the other.
class ColumnLayout : public LinearLayout {
  CONTENT(ColumnLayout);
  float Vec2::* Along() const override { return &Vec2::y; }
};

}  // namespace kestrune
