#pragma once

#include "engine/ui/Rect.h"

namespace kestrune {

// Places the shown children of its object. It does so only when one was added, removed, shown, hidden, moved in its
// order or resized, so children may be moved and shaken in between.
class LayoutGroup : public Component {
  CONTENT(LayoutGroup);

 public:
  LayoutGroup();
  ~LayoutGroup() override;

  // Places the children and returns the size that would fit around them.
  virtual Vec2 Arrange() = 0;

 protected:
  // Calls back for each child that takes part.
  template <class Call>
  void ForEachChild(Call&& call, bool hiddenToo = false) {
    for (const Object* child : object->Children())
      if (child->GetRect() && (hiddenToo || child->IsShown()) && TakesPart(*child->GetRect())) call(*child->GetRect());
  }
  Rect& OwnRect() const { return *object->GetRect(); }
  // The present size of this object, without doing its layout.
  Vec2 Room() const;
  // The child's size with its own layout done.
  static Vec2 Measure(Rect& child);
  static LayoutElement* ElementOf(Rect& child) { return child.element; }
  // Puts the child's upper left corner at a point, measured from the upper left corner of this object.
  void Place(Rect& child, Vec2 fromLeft, Vec2 childSize);

 private:
  friend class Rect;
  static bool TakesPart(const Rect& child);
};

}  // namespace kestrune
