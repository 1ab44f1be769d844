#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "engine/scene/Template.h"

namespace kestrune {

// Keeps objects for use again, by the template they were made from. An object is idle while its own IsShown() is false;
// it keeps the values of all its fields, so whoever takes one sets what a new use needs.
class Pool : public Component {
  CONTENT(Pool);

 public:
  // Makes idle objects ahead of their use. Does nothing for a template that is known already.
  void CreatePool(Ref<Template> objectToPool, int initialSize);
  // Makes more idle objects, also for a known template.
  void AddIdle(Template& source, int count);
  // An idle object, or a new one at the parent's origin; shown when this returns.
  Ref<Object> GetObject(Ref<Template> objectToPool, Object* parent);
  template <class T>
  Ref<T> GetObject(Ref<Template> objToPool, Object* parent) {
    return GetObject(objToPool, parent)->Get<T>();
  }

  // Takes an object back, and pooled ones that hang on it. Harmless for what is gone or was returned already.
  void Restore(Ref<Object> objToPool);
  void Restore(Ref<Object> objToPool, std::function<void()> restoreAction);
  void RestoreAfterTime(Ref<Object> restoreObject, float time);
  void RestoreAfterRealTime(Ref<Object> restoreObject, float time);

  // Forgets everything: what is idle is destroyed, what is in use lives on and belongs to no pool any more.
  void ClearAllPool();
  void RestoreAllPool();
  // Destroys what is idle.
  void ClearPool();

  void OnFrame() override;

 private:
  friend class PooledObject;

  // The objects of one template in the order of their making; the lowest idle one is taken first.
  struct Shelf {
    std::vector<Ref<class PooledObject>> objects;
    // Places that went idle, lowest on top. Some may have been shown again since.
    std::vector<int> idle;
  };

  // A delayed return, which holds only while the object is still in the same use.
  struct Return {
    Ref<Object> object;
    std::uint32_t use = 0;
    double time = 0;
    bool real = false;
  };

  Ref<PooledObject> AddTo(Shelf& shelf, Template& source, Object* parent);
  static PooledObject* TakeIdle(Shelf& shelf);
  static void RestoreHanging(const Object& holder);
  void RestoreAt(Ref<Object> returned, double time, bool real);

  std::unordered_map<const Template*, Shelf> pools;
  std::vector<Return> returns;
};

}  // namespace kestrune
