#include "engine/ui/ContentFit.h"

#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"

namespace kestrune {

REGISTER(ContentFit);

ContentFit::ContentFit() {
  Rect& rect = Rect::Of(*object);
  rect.fit = this;
  rect.Invalidate();
}

ContentFit::~ContentFit() {
  if (Rect* rect = object->GetRect()) rect->fit = nullptr;
}

void ContentFit::Changed() {
  object->GetRect()->Invalidate();
}

void ContentFit::SetFitsHeight(bool fits) {
  height = fits;
  Changed();
}

void ContentFit::OnEnabledChanged() {
  Changed();
}

Vec2 ContentFit::FittingSize(const Rect& rect, bool freeWidth) {
  if (rect.group) return rect.group->Arrange();
  return rect.label ? rect.label->PreferredSize(freeWidth ? TextLayout::Unlimited : rect.size.x) : rect.size;
}

// The width first, since the height of a text depends on it.
void ContentFit::Apply(Rect& rect) {
  Vec2 fitting = FittingSize(rect, width);
  if (width && fitting.x != rect.size.x) {
    rect.SetSize({fitting.x, rect.size.y});
    fitting = FittingSize(rect);
  }
  if (height && fitting.y != rect.size.y) {
    rect.SetSize({rect.size.x, fitting.y});
    FittingSize(rect);
  }
}

}  // namespace kestrune
