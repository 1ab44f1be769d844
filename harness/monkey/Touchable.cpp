#include "harness/monkey/Touchable.h"

#include <ranges>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TouchTarget.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

namespace {

bool IsOnScreen(Vec2 point) {
  return Rectangle{{}, Screen::Size()}.Contains(point);
}

void Collect(Object& object, DrawState state, std::vector<Touchable>& found) {
  if (!object.IsShownInTree()) return;
  bool isTouched = false, isDragged = false;
  for (const auto& component : object.Components()) {
    if (!component->IsEnabled()) continue;
    if (const auto* scope = dynamic_cast<const DrawScope*>(component.get())) scope->Apply(state);
    if (!object.GetRect()) continue;
    isTouched |= bool(dynamic_cast<TouchHandler*>(component.get()));
    isDragged |= bool(dynamic_cast<DragHandler*>(component.get()));
  }
  if (isTouched || isDragged)
    if (const Ref<Camera> camera = state.layer < Layer::Interface ? Camera::OfWorld() : Camera::OfInterface()) {
      const Rectangle area = object.GetRect()->WorldArea();
      const Vec2 middle = camera->WorldToScreen(area.Center());
      if (IsOnScreen(middle) && state.clip.Contains(area.Center()))
        found.push_back({&object, middle, camera->WorldToScreen(area.max) - middle, isDragged});
    }
  for (Object* child : object.Children()) Collect(*child, state, found);
}

}  // namespace

std::vector<Touchable> Touchable::All() {
  std::vector<Touchable> found;
  for (Object* root : World::Get().Roots()) Collect(*root, {}, found);
  return found;
}

std::optional<Touchable> Touchable::Find(std::string_view name) {
  const std::string ending = '/' + std::string(name);
  const std::vector<Touchable> all = All();
  for (const Touchable& touchable : all | std::views::reverse)
    if (touchable.widget->Path().ends_with(ending) && touchable.FindFreePoint()) return touchable;
  return std::nullopt;
}

std::optional<Vec2> Touchable::FindFreePoint() const {
  if (const Ref<Button> button = widget->Get<Button>(); button && !button->Interactable) return std::nullopt;
  // The middle of a backdrop lies below its window, and that of a row may hold a button of its own.
  const bool isLarge = halfSize.x > Screen::Size().x / 5;
  for (const Vec2 point : {screen, screen - Vec2{halfSize.x * 0.5f, halfSize.y * 0.9f}}) {
    const TouchTarget target = IsOnScreen(point) ? TouchTarget::Find(point) : TouchTarget();
    Object* hit = target.interactable ? target.Object.Get() : nullptr;
    while (hit && hit != widget.Get() && (isDragged || !hit->Get<TouchHandler>())) hit = hit->Parent();
    if (hit == widget.Get()) return point;
    if (!isLarge) break;
  }
  return std::nullopt;
}

}  // namespace kestrune
