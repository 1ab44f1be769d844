#include "engine/base/Tasks.h"
#include "engine/draw/CameraRig.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Contacts.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRunner.h"
#include "engine/tween/TweenRunner.h"
#include "engine/ui/LayoutSystem.h"
#include "engine/ui/Touches.h"

namespace kestrune {

namespace {
class TaskPump : public System {
  void Update() override { Tasks::Pump(); }
};
}  // namespace

void AddSystems(World& world) {
  world.Add<TaskPump>(Phase::Input);
  world.Add<Touches>(Phase::Input);
  world.Add<Contacts>(Phase::Physics);
  world.Add<Navigation>(Phase::Components);
  world.Add<TweenRunner>(Phase::Tweens);
  world.Add<SkeletonRunner>(Phase::Skeletons);
  world.Add<CameraRig>(Phase::LateComponents);
  world.Add<LayoutSystem>(Phase::Layout);
  world.Add<DrawingSystem>(Phase::Drawing);
  world.Add<SceneSwitch>(Phase::EndOfFrame);
}

}  // namespace kestrune
