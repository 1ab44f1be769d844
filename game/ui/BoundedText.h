#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Makes the label on its object as wide as its text, within bounds, and as high as the text is then.
class BoundedText : public Component {
  CONTENT(BoundedText);

 public:
  INNER_ENUM(ExpandDirection, Right, Left);

  FIELD(float, minWidth, 100);
  FIELD(float, maxWidth, 300);
  FIELD(ExpandDirection, expandDirection, ExpandDirection::Right);
  // Something around the text that grows in height with it.
  OPTIONAL_FIELD(Ref<class Rect>, rootRect);

  void SetRect();
  void Refresh() { SetRect(); }

  void OnCreate() override;

 private:
  Ref<class Label> label;
  Ref<class LayoutElement> layout;
  float rootPaddingY = 0;
};

}  // namespace kestrune
