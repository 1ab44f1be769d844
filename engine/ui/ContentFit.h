#pragma once

#include "engine/ui/Rect.h"

namespace kestrune {

// Makes its rectangle as large as its text or the layout of its children needs. Disabled, it leaves the size alone.
class ContentFit : public Component {
  CONTENT(ContentFit);

 public:
  ContentFit();
  ~ContentFit() override;

  void SetFitsHeight(bool fits);

  void OnEnabledChanged() override;

 private:
  friend class Rect;
  void Apply(Rect& rect);
  Vec2 FittingSize(const Rect& rect, bool freeWidth = false);
  void Changed();

  FIELD_AS(Width, bool, width);
  FIELD_AS(Height, bool, height);
};

}  // namespace kestrune
