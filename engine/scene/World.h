#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// A part of the engine that does its share of every frame.
class System {
 public:
  virtual ~System() = default;
  virtual void Update() = 0;
};

// The moments of a frame, in their order.
enum class Phase {
  Input,
  Physics,
  Components,
  Tweens,
  Skeletons,
  Routines,
  LateComponents,
  Destruction,
  Layout,
  Drawing,
  EndOfFrame,
  Count
};

// Everything that exists, and the frame that moves it. One world runs at a time; it needs no window.
class World {
 public:
  World();
  ~World();
  World(const World&) = delete;
  World& operator=(const World&) = delete;

  static World& Get() { return *current; }
  static World* Current() { return current; }

  // Runs one frame; never from inside another.
  void Step(float seconds);
  // The two halves of Step. A frame of play moves the world in StepsIn(seconds) steps before showing it: about 60 for
  // each second of game time, so that a fight goes the same way on a slow phone and at double speed.
  void Move(float seconds);
  void Show();
  static int StepsIn(float seconds);

  // Systems of one phase run in the order in which they were added.
  template <class T, class... Args>
  T& Add(Phase phase, Args&&... args) {
    auto system = std::make_unique<T>(std::forward<Args>(args)...);
    T& added = *system;
    systems[int(phase)].push_back(std::move(system));
    return added;
  }

  // The objects at the top of the tree.
  const std::vector<Object*>& Roots() const { return roots; }

  // All components of a class or derived from it, in the order of their making. The list is kept up to date, never
  // searched for; it may change while it is walked by index.
  template <class T>
  const std::vector<Component*>& AllOf() {
    return lists[ListNumber<T>];
  }
  // The first one that is shown in the tree, or null.
  template <class T>
  Ref<T> Find(bool alsoHidden = false) {
    for (Component* component : AllOf<T>())
      if (alsoHidden || component->object->IsShownInTree()) return static_cast<T*>(component);
    return {};
  }
  // Calls back for each one that is shown in the tree.
  template <class T, class Call>
  void ForEach(Call&& call, bool alsoHidden = false) {
    const std::vector<Component*>& all = AllOf<T>();
    for (std::size_t i = 0; i < all.size(); ++i)
      if (alsoHidden || all[i]->object->IsShownInTree()) call(static_cast<T&>(*all[i]));
  }

 private:
  friend class Component;
  friend class Object;
  friend class Template;
  friend class SceneSwitch;

  // Components that get a call each frame, in the order of their making. It may change while it runs: newcomers wait
  // for the next frame.
  class FrameList {
   public:
    void Add(Component& component);
    void Remove(Component& component);
    template <class Call>
    void Run(Call&& call);

   private:
    struct Entry {
      std::uint64_t serial;
      Component* component;
    };
    std::vector<Entry> entries;
    std::vector<Component*> newcomers;
    bool hasGaps = false;
  };

  struct LaterCall {
    Ref<Component> owner;
    double time;
    bool real;
    std::function<void()> call;
  };

  // Each class that the program calls AllOf for takes a number before main begins, so that its list is kept from the
  // start: to gather it later would cost a frame.
  static std::size_t NumberList(const ClassInfo& (*ofClass)());
  template <class T>
  static inline const std::size_t ListNumber = NumberList(&T::StaticClass);

  void Register(Component& component);
  void Forget(Component& component);
  void AddToFrame(Component& component);
  void RemoveFromFrame(Component& component);
  void CallLater(Component& owner, double time, bool real, std::function<void()> call);
  void RunLaterCalls();
  void DestroyDoomed();
  void RunSystems(Phase phase);

  static inline World* current = nullptr;

  std::vector<std::unique_ptr<System>> systems[int(Phase::Count)];
  std::vector<Object*> roots;
  std::vector<Ref<Component>> toStart;
  FrameList frameList, lateFrameList;
  std::vector<std::vector<Component*>> lists;
  std::unordered_map<const ClassInfo*, std::size_t> listNumbers;
  std::vector<LaterCall> laterCalls;
  std::vector<Object*> doomed;
  std::vector<std::unique_ptr<Component>> removedComponents;
  std::uint64_t nextSerial = 1;
};

// Adds the engine's systems to a new world.
void AddSystems(World& world);

}  // namespace kestrune
