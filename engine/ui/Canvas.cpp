#include "engine/ui/Canvas.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Units.h"

namespace kestrune {

REGISTER(Canvas);

Canvas::Canvas() {
  Rect::Of(*object);
}

bool Canvas::FillsScreen() const {
  return Layer >= Layer::Interface && !(object->Parent() && object->Parent()->GetRect());
}

void Canvas::SetMatchesHeight(bool matches) {
  if (matchesHeight == matches) return;
  matchesHeight = matches;
  Fit();
}

void Canvas::OnCreate() {
  Fit();
}

void Canvas::Fit() {
  if (!FillsScreen()) return;
  // The interface camera always shows the reference width, measured in the world.
  const Vec2 screen = Screen::Size();
  const float shape = screen.y / screen.x;
  const float width = matchesHeight ? ReferenceSize.y / shape : ReferenceSize.x;
  object->SetLocalScale(ReferenceSize.x / width / UnitsPerWorldUnit);
  object->GetRect()->SetSize({width, width * shape});
}

void Canvas::Apply(DrawState& state) const {
  state.layer = Layer;
  state.order = Order;
  if (Layer < Layer::Interface) state.StandAt(object->ToWorld().ty);
}

}  // namespace kestrune
