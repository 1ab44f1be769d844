#pragma once

#include "engine/ui/LayoutGroup.h"

namespace kestrune {

// How large a widget wants to be inside a layout. Negative numbers leave it to the widget.
class LayoutElement : public Component {
  CONTENT(LayoutElement);

 public:
  LayoutElement();
  ~LayoutElement() override;

  Vec2 Min() const { return min; }
  void SetMin(Vec2 size);
  Vec2 Preferred() const { return preferred; }
  void SetPreferred(Vec2 size);
  // Its share of the room that is left over, on top of its preferred or least size.
  Vec2 Flexible() const { return flexible; }
  void SetFlexible(Vec2 shares);
  // The layout passes it by.
  bool IsFree() const { return free; }

 private:
  void Changed();

  FIELD_AS(Preferred, Vec2, preferred, -1, -1);
  FIELD_AS(Min, Vec2, min, -1, -1);
  FIELD_AS(Flexible, Vec2, flexible, -1, -1);
  FIELD_AS(Free, bool, free);
};

}  // namespace kestrune
