#include "engine/ui/LayoutElement.h"

namespace kestrune {

REGISTER(LayoutElement);

LayoutElement::LayoutElement() {
  Rect::Of(*object).element = this;
}

LayoutElement::~LayoutElement() {
  if (Rect* rect = object->GetRect()) rect->element = nullptr;
}

void LayoutElement::Changed() {
  if (const Object* parent = object->Parent(); parent && parent->GetRect()) parent->GetRect()->Invalidate();
}

void LayoutElement::SetMin(Vec2 size) {
  min = size;
  Changed();
}

void LayoutElement::SetPreferred(Vec2 size) {
  preferred = size;
  Changed();
}

void LayoutElement::SetFlexible(Vec2 shares) {
  flexible = shares;
  Changed();
}

}  // namespace kestrune
