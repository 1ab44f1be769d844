#include "engine/ui/TouchTarget.h"

#include <tuple>

#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/TouchHandler.h"
#include "engine/ui/TouchLock.h"
#include "engine/ui/Widget.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

namespace {

// Walks the shown part of the tree in drawing order and keeps what lies in front.
class TouchSearch {
 public:
  explicit TouchSearch(Vec2 screen) : world(Camera::OfWorld()), interface(Camera::OfInterface()) {
    if (world) worldPlace = world->ScreenToWorld(screen);
    if (interface) interfacePlace = interface->ScreenToWorld(screen);
  }

  struct State {
    DrawState draw;
    bool interactable = true, blocksTouches = true, isFree = !TouchLock::IsOn();
  };

  void Search(const Object& object, State state) {
    if (!object.IsShownInTree()) return;
    ++number;
    bool takes = false;
    for (const auto& component : object.Components()) {
      if (!component->IsEnabled()) continue;
      if (const auto* scope = dynamic_cast<const DrawScope*>(component.get())) {
        scope->Apply(state.draw);
        if (const auto* group = dynamic_cast<const WidgetGroup*>(scope)) {
          state.interactable &= group->Interactable;
          state.blocksTouches &= group->BlocksTouches;
          state.isFree |= group->IgnoresLocks;
        }
      }
      if (object.GetRect() && !takes) takes = IsHit(*component, PlaceOn(state.draw.layer));
    }
    if (takes && state.blocksTouches && state.isFree) Offer(object, state);
    for (const Object* child : object.Children()) Search(*child, state);
  }

  TouchTarget found;

 private:
  Vec2 PlaceOn(Layer layer) const { return layer < Layer::Interface ? worldPlace : interfacePlace; }

  static bool IsHit(Component& component, Vec2 place) {
    if (auto* widget = dynamic_cast<Widget*>(&component)) return widget->TakesTouches && widget->IsHit(place);
    return (dynamic_cast<TouchHandler*>(&component) || dynamic_cast<DragHandler*>(&component)) &&
           component.object->GetRect()->Contains(place);
  }

  void Offer(const Object& object, const State& state) {
    const Ref<Camera>& camera = state.draw.layer < Layer::Interface ? world : interface;
    if (!camera || !state.draw.clip.Contains(PlaceOn(state.draw.layer))) return;
    // As things are drawn: in the world by their feet, in the interface by the tree alone.
    const float nearness = state.draw.layer < Layer::Interface ? -state.draw.feet : 0;
    // A button in the world comes before the backdrops of the interface, which have a negative order.
    const bool isRaised = state.draw.layer < Layer::Interface && object.Get<TouchHandler>();
    const Place place{isRaised ? Layer::Interface : state.draw.layer, isRaised ? -1 : state.draw.order, nearness,
                      number};
    if (found.Object && place < front) return;
    front = place;
    found = {object.Components().front()->object, camera, state.interactable,
             state.draw.layer >= Layer::Interface && state.draw.order < 0};
  }

  using Place = std::tuple<Layer, int, float, int>;
  const Ref<Camera> world, interface;
  Vec2 worldPlace, interfacePlace;
  Place front;
  int number = 0;
};

}  // namespace

TouchTarget TouchTarget::Find(Vec2 screen) {
  TouchSearch search(screen);
  for (const class Object* root : World::Get().Roots()) search.Search(*root, {});
  return search.found;
}

}  // namespace kestrune
