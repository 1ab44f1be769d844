/*
 * Ties a component to its object and passes its routines, delayed calls and frame calls on to the
 * runner and the world.
 */
#include "engine/scene/Component.h"

#include "engine/scene/World.h"

namespace kestrune {

REGISTER(Component);

// The object must be set as the one under construction before the component is made.
Component::Component() : object(Object::constructing) {}

Component::~Component() {
  StopAllRoutines();
  if (World* world = World::Current()) world->Forget(*this);
}

void Component::SetEnabled(bool enable) {
  if (enabled == enable) return;
  enabled = enable;
  // While hidden, only the flag changes; frame lists are touched for shown components alone.
  if (shown) {
    World& world = World::Get();
    enable ? world.AddToFrame(*this) : world.RemoveFromFrame(*this);
  }
  if (created) Guarded(this, "OnEnabledChanged", [&] { OnEnabledChanged(); });
}

RoutineHandle Component::StartRoutine(Routine routine) {
  return RoutineRunner::Start(*this, std::move(routine));
}
void Component::StopRoutine(RoutineHandle handle) {
  RoutineRunner::Stop(handle);
}
void Component::StopAllRoutines() {
  RoutineRunner::StopAll(*this);
}

void Component::CallLater(float seconds, std::function<void()> call) {
  // The world gets a point in time, not a span, together with the flag for its clock.
  World::Get().CallLater(*this, Time::Now() + seconds, false, std::move(call));
}

void Component::CallLaterInRealTime(float seconds, std::function<void()> call) {
  World::Get().CallLater(*this, Time::RealNow() + seconds, true, std::move(call));
}

}  // namespace kestrune
