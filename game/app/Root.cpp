#include "game/app/Root.h"

#include "engine/scene/World.h"

namespace kestrune {

REGISTER(Root);

Root* Root::Instance() {
  static Ref<Root> instance;
  if (instance) return instance.Get();
  const std::vector<Component*>& roots = World::Get().AllOf<Root>();
  if (roots.size() > 1) throw std::logic_error("Root 씬을 여러번 돌렸나??");
  instance = roots.empty() ? nullptr : static_cast<Root*>(roots.front());
  return instance.Get();
}

}  // namespace kestrune
