#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/ui/Spot.h"

namespace kestrune {

class ContentFit;
class Label;
class LayoutElement;
class LayoutGroup;

// The rectangle of an interface widget. Its object's position is that of the pivot. Sizes follow the parent's at once;
// layouts are done again when somebody reads a size or a place, or else at the end of the frame.
class Rect : public Component {
  CONTENT(Rect);

 public:
  Rect();
  ~Rect() override;

  // The rectangle of an object, which gets one when it has none.
  static Rect& Of(Object& object);

  Vec2 Size();
  float Width() { return Size().x; }
  float Height() { return Size().y; }
  void SetSize(Vec2 newSize);
  void SetWidth(float width) { SetSize({width, Size().y}); }
  void SetHeight(float height) { SetSize({Size().x, height}); }

  // Where the pivot lies, seen from the anchor.
  Vec2 AnchoredPosition();
  void SetAnchoredPosition(Vec2 position);
  void SetAnchor(Anchor newAnchor);
  Spot Pivot() const { return pivot; }
  void SetPivot(Spot newPivot);
  // The size itself or, along a stretched axis, what comes on top of the parent's.
  Vec2 OwnSize() const { return ownSize; }
  void SetOwnSize(Vec2 newSize);

  // The area in the object's own space, and the smallest upright one around it in the world.
  Rectangle Area();
  Rectangle WorldArea();
  bool Contains(Vec2 worldPoint);

  // Does the layout of its children now.
  void LayOut();

  // Called before the frame is drawn, once the size has become another.
  Event<> OnResized;

  void OnShow() override;

 private:
  friend class ContentFit;
  friend class Label;
  friend class LayoutElement;
  friend class LayoutGroup;
  friend class LayoutSystem;
  friend class Object;

  Rect* Outer() const;
  Vec2 Share(const Rect* outer) const;
  Vec2 SizeFromOuter(const Rect* outer) const;
  Vec2 AnchorPoint(const Rect* outer) const;
  void Follow();
  void Know();
  void Settle();
  void SettleSelf();
  void Invalidate();
  void Arrange();
  void OnPlaced();

  FIELD_AS(Anchor, Anchor, anchor);
  FIELD_AS(Pivot, Spot, pivot);
  FIELD_AS(Size, Vec2, ownSize, 100, 100);
  FIELD_AS(At, Vec2, at);

  Vec2 size;
  // Whether the size has been worked out since the making; whether the layout has to be done again.
  bool known = false, outdated = false;
  ContentFit* fit = nullptr;
  LayoutElement* element = nullptr;
  LayoutGroup* group = nullptr;
  Label* label = nullptr;
};

}  // namespace kestrune
