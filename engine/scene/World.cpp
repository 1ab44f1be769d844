#include "engine/scene/World.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Guard.h"

namespace kestrune {

static auto& ListedClasses() {
  static std::vector<const ClassInfo& (*)()> classes;
  return classes;
}

static std::vector<Component*> ComponentsOf(const std::vector<Object*>& trees) {
  std::vector<Component*> found;
  for (const Object* tree : trees)
    tree->ForEachInChildren<Component>([&](Component& component) { found.push_back(&component); });
  return found;
}

World::World() : lists(ListedClasses().size()) {
  current = this;
  for (std::size_t i = 0; i < lists.size(); ++i) listNumbers[&ListedClasses()[i]()] = i;
  Time::Reset();
  AddSystems(*this);
}

World::~World() {
  while (!roots.empty()) {
    for (Object* root : std::vector(roots)) root->Destroy();
    DestroyDoomed();
  }
  for (auto& list : systems) list.clear();
  current = nullptr;
}

void World::RunSystems(Phase phase) {
  for (const auto& system : systems[int(phase)]) system->Update();
}

void World::Step(float seconds) {
  Move(seconds);
  Show();
}

void World::Move(float seconds) {
  Time::Advance(seconds);
  RunSystems(Phase::Input);
  RunSystems(Phase::Physics);

  for (std::size_t i = 0; i < toStart.size(); ++i) {
    Component* component = toStart[i].Get();
    if (!component || component->started || !component->shown) continue;
    component->started = true;
    Guarded(component, "OnStart", [&] { component->OnStart(); });
  }
  toStart.clear();
  RunLaterCalls();
  frameList.Run([](Component& component) { Guarded(&component, "OnFrame", [&] { component.OnFrame(); }); });
  RunSystems(Phase::Components);

  RunSystems(Phase::Tweens);
  RunSystems(Phase::Skeletons);
  RoutineRunner::ResumeFrame();
  RunSystems(Phase::Routines);
  lateFrameList.Run([](Component& component) { Guarded(&component, "OnLateFrame", [&] { component.OnLateFrame(); }); });
  RunSystems(Phase::LateComponents);
  DestroyDoomed();
  RunSystems(Phase::Destruction);
  RunSystems(Phase::Layout);
}

void World::Show() {
  RunSystems(Phase::Drawing);
  RoutineRunner::ResumeEndOfFrame();
  RunSystems(Phase::EndOfFrame);
}

void World::FrameList::Add(Component& component) {
  newcomers.push_back(&component);
}

void World::FrameList::Remove(Component& component) {
  if (std::erase(newcomers, &component)) return;
  const auto found = std::ranges::lower_bound(entries, component.serial, {}, &Entry::serial);
  if (found == entries.end() || found->component != &component) return;
  found->component = nullptr;
  hasGaps = true;
}

template <class Call>
void World::FrameList::Run(Call&& call) {
  if (hasGaps) std::erase_if(entries, [](const Entry& entry) { return !entry.component; });
  hasGaps = false;
  for (Component* component : newcomers)
    entries.insert(std::ranges::lower_bound(entries, component->serial, {}, &Entry::serial),
                   {component->serial, component});
  newcomers.clear();
  for (std::size_t i = 0; i < entries.size(); ++i)
    if (Component* component = entries[i].component) call(*component);
}

int World::StepsIn(float seconds) {
  constexpr float PerSecond = 60;
  // A frame that comes a little late is still one step.
  constexpr float Late = 0.25f;
  return std::max(int(std::ceil(seconds * std::max(Time::Scale(), 1.0f) * PerSecond - Late)), 1);
}

void World::AddToFrame(Component& component) {
  const FrameHooks hooks = component.GetClass().hooks;
  if (hooks.frame) frameList.Add(component);
  if (hooks.lateFrame) lateFrameList.Add(component);
}

void World::RemoveFromFrame(Component& component) {
  const FrameHooks hooks = component.GetClass().hooks;
  if (hooks.frame) frameList.Remove(component);
  if (hooks.lateFrame) lateFrameList.Remove(component);
}

std::size_t World::NumberList(const ClassInfo& (*ofClass)()) {
  ListedClasses().push_back(ofClass);
  return ListedClasses().size() - 1;
}

void World::Register(Component& component) {
  component.serial = nextSerial++;
  for (const ClassInfo* info = &component.GetClass(); info; info = info->base)
    if (const auto found = listNumbers.find(info); found != listNumbers.end()) {
      lists[found->second].push_back(&component);
      component.listed = true;
    }
}

void World::Forget(Component& component) {
  if (!component.listed) return;
  // The component is being destroyed and no longer knows its class.
  for (auto& all : lists) {
    const auto found =
        std::ranges::lower_bound(all, component.serial, {}, [](const Component* c) { return c->serial; });
    if (found != all.end() && *found == &component) all.erase(found);
  }
}

void World::CallLater(Component& owner, double time, bool real, std::function<void()> call) {
  laterCalls.push_back({&owner, time, real, std::move(call)});
}

void World::RunLaterCalls() {
  const std::size_t count = laterCalls.size();
  for (std::size_t i = 0; i < count; ++i) {
    if (!laterCalls[i].call || (laterCalls[i].real ? Time::RealNow() : Time::Now()) < laterCalls[i].time) continue;
    // Moved out, since the call may add others.
    const LaterCall due = std::exchange(laterCalls[i], {});
    if (due.owner) Guarded(due.owner.Get(), "later call", due.call);
  }
  std::erase_if(laterCalls, [](const LaterCall& later) { return !later.call || !later.owner; });
}

void World::DestroyDoomed() {
  constexpr std::size_t ManyComponents = 500;
  do {
    // Hooks may destroy more, and one may lie below another: all are taken out of the tree before the first is freed.
    for (std::size_t i = 0; i < doomed.size(); ++i) doomed[i]->RunDestroyHooks();
    for (Object* object : doomed) object->Detach();
    // One by one, thousands of components would each move the rest of their lists.
    if (const std::vector<Component*> gone = ComponentsOf(doomed); gone.size() > ManyComponents) {
      for (Component* component : gone) component->listed = false;
      for (auto& all : lists) std::erase_if(all, [](const Component* component) { return !component->listed; });
    }
    // Removed components are freed first, because they refer to their objects.
    removedComponents.clear();
    for (const Object* object : std::exchange(doomed, {})) delete object;
  } while (!doomed.empty());
}

}  // namespace kestrune
