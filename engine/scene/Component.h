#pragma once

#include <functional>

#include "engine/scene/Class.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Object.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Time.h"

namespace kestrune {

class Collider;

// A piece of behaviour on an object. Its calls come in this order: OnCreate once, when the object is first shown in the
// tree; OnShow and OnHide at each change, by an ancestor too; OnStart once, before its first frame; then, each frame
// while shown and enabled, OnFrame and OnLateFrame; OnDestroy last, and only after an OnCreate.
class Component : public Authored {
 public:
  using Self = Component;
  using Super = void;
  static const ClassInfo& StaticClass();
  const ClassInfo& GetClass() const override { return StaticClass(); }
  CONTENT_MEMBERS;

  Component();
  ~Component() override;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;

  Object* const object;
  const Life& GetLife() const { return life; }
  // Grows with each component that is made.
  std::uint64_t Serial() const { return serial; }

  // Independent of whether the object is shown: a disabled component gets no frame calls, but its routines run on.
  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool enable);

  // Runs the routine at once up to its first wait, then on later frames. It ends for good when the object is hidden,
  // itself or by an ancestor; on a hidden object nothing starts.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutine(RoutineHandle handle);
  void StopAllRoutines();
  // A delayed call may be armed on a hidden object and ends only with the component.
  void CallLater(float seconds, std::function<void()> call);
  void CallLaterInRealTime(float seconds, std::function<void()> call);

  // The component of class T on the same object, or null.
  template <class T>
  Ref<T> Get() const {
    return object->Get<T>();
  }
  // The component, added when there is none yet.
  template <class T>
  Ref<T> GetOrAdd() {
    const Ref<T> found = object->Get<T>();
    return found ? found : object->Add<T>();
  }

  virtual void OnCreate() {}
  virtual void OnShow() {}
  virtual void OnHide() {}
  virtual void OnStart() {}
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}
  virtual void OnDestroy() {}
  virtual void OnEnabledChanged() {}
  virtual void OnTriggerEnter(Collider&) {}
  virtual void OnTriggerStay(Collider&) {}
  virtual void OnTriggerExit(Collider&) {}

 private:
  friend class Object;
  friend class World;
  friend class RoutineRunner;

  Life life;
  std::uint64_t serial = 0;
  RoutineRun* routines = nullptr;
  bool created = false, started = false, shown = false, enabled = true;
  // Whether one of the world's lists holds it.
  bool listed = false;
};

inline const Life& Object::LifeOf(const Component& component) {
  return component.GetLife();
}

}  // namespace kestrune
