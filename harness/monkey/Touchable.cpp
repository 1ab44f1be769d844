#include "harness/monkey/Touchable.h"

#include <limits>
#include <ranges>
#include <tuple>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TouchLock.h"
#include "engine/ui/TouchTarget.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

namespace {

bool IsOnScreen(Vec2 point) {
  return Rectangle{{}, Screen::Size()}.Contains(point);
}

// Leaves out what is locked or lies below a backdrop, since asking for the target of a point is slow.
class Collector {
 public:
  struct State {
    DrawState draw;
    bool blocksTouches = true, isFree = !TouchLock::IsOn();
  };

  void Visit(Object& object, State state) {
    if (!object.IsShownInTree()) return;
    for (const auto& component : object.Components())
      if (const auto* scope = dynamic_cast<const DrawScope*>(component.get()); scope && scope->IsEnabled()) {
        scope->Apply(state.draw);
        if (const auto* group = dynamic_cast<const WidgetGroup*>(scope)) {
          state.blocksTouches &= group->BlocksTouches;
          state.isFree |= group->IgnoresLocks;
        }
      }
    if (object.GetRect() && state.blocksTouches && state.isFree) Look(object, state.draw);
    for (Object* child : object.Children()) Visit(*child, state);
  }

  std::vector<Touchable> Uncovered() const {
    std::vector<Touchable> uncovered;
    for (const auto& [depth, touchable] : found)
      if (depth >= backdrop) uncovered.push_back(touchable);
    return uncovered;
  }

 private:
  using Depth = std::tuple<Layer, int, int>;

  void Look(Object& object, const DrawState& draw) {
    const bool isInWorld = draw.layer < Layer::Interface;
    const Ref<Camera>& camera = isInWorld ? world : interface;
    if (!camera) return;
    const Depth depth{draw.layer, draw.order, ++visited};
    const Rectangle area = object.GetRect()->WorldArea();
    const Vec2 middle = camera->WorldToScreen(area.Center()), halfSize = camera->WorldToScreen(area.max) - middle;
    // Buttons in the world come before interface widgets of negative order, which therefore hide none of them.
    if (!isInWorld && draw.order >= 0 && halfSize.x >= Screen::Size().x / 2 - 1 &&
        halfSize.y >= Screen::Size().y / 2 - 1)
      if (const Ref<Widget> widget = object.Get<Widget>(); widget && widget->IsEnabled() && widget->TakesTouches)
        if (area.Contains(camera->View().Center()) && !object.GetInParents<ScrollView>())
          backdrop = std::max(backdrop, depth);
    const bool isDragged = bool(object.Get<DragHandler>());
    if ((isDragged || object.Get<TouchHandler>()) && IsOnScreen(middle) && draw.clip.Contains(area.Center()))
      found.push_back({depth, {&object, middle, halfSize, isDragged}});
  }

  const Ref<Camera> world = Camera::OfWorld(), interface = Camera::OfInterface();
  std::vector<std::pair<Depth, Touchable>> found;
  Depth backdrop{Layer::Ground, std::numeric_limits<int>::min(), 0};
  int visited = 0;
};

}  // namespace

std::vector<Touchable> Touchable::All() {
  Collector collector;
  for (Object* root : World::Get().Roots()) collector.Visit(*root, {});
  return collector.Uncovered();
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
