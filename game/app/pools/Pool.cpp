#include "game/app/pools/Pool.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/app/pools/PersistentPool.h"
#include "game/app/pools/PoolManager.h"
#include "game/app/pools/PooledObject.h"

namespace kestrune {

REGISTER(Pool);
REGISTER(PoolManager);
REGISTER(PersistentPool);
REGISTER(PooledObject);

namespace {

// The pool that registered itself last.
template <class T>
T* LastMade() {
  const std::vector<Component*>& all = World::Get().AllOf<T>();
  return all.empty() ? nullptr : static_cast<T*>(all.back());
}

}  // namespace

PoolManager* PoolManager::Instance() {
  return LastMade<PoolManager>();
}
PersistentPool* PersistentPool::Instance() {
  return LastMade<PersistentPool>();
}

void PooledObject::OnHide() {
  if (!object->IsShown()) GoIdle();
}

void PooledObject::GoIdle() {
  if (!pool) return;
  const auto shelf = pool->pools.find(source);
  if (shelf == pool->pools.end()) return;
  // After the pool was emptied, the place may belong to another object.
  std::vector<Ref<PooledObject>>& objects = shelf->second.objects;
  if (place >= int(objects.size()) || objects[place] != this) return;
  if (std::exchange(isListed, true)) return;
  shelf->second.idle.push_back(place);
  std::ranges::push_heap(shelf->second.idle, std::greater());
}

void Pool::CreatePool(Ref<Template> objectToPool, int initialSize) {
  if (objectToPool && !pools.contains(objectToPool.Get())) AddIdle(*objectToPool, initialSize);
}

void Pool::AddIdle(Template& source, int count) {
  Shelf& shelf = pools[&source];
  for (int i = 0; i < count; ++i) {
    const Ref<PooledObject> made = AddTo(shelf, source, object);
    made->object->SetLocalPosition({});
    made->object->Hide();
  }
}

Ref<PooledObject> Pool::AddTo(Shelf& shelf, Template& source, Object* parent) {
  const Ref<Object> made = source.Make(parent);
  const Ref<PooledObject> mark = made->Add<PooledObject>();
  mark->pool = this;
  mark->source = &source;
  // The place of a destroyed object is used again.
  const auto free = std::ranges::find_if(shelf.objects, std::logical_not());
  mark->place = int(free - shelf.objects.begin());
  (free == shelf.objects.end() ? shelf.objects.emplace_back() : *free) = mark;
  return mark;
}

PooledObject* Pool::TakeIdle(Shelf& shelf) {
  while (!shelf.idle.empty()) {
    std::ranges::pop_heap(shelf.idle, std::greater());
    PooledObject* mark = shelf.objects[shelf.idle.back()].Get();
    shelf.idle.pop_back();
    if (!mark) continue;
    mark->isListed = false;
    if (!mark->object->IsShown()) return mark;
  }
  // An object that was hidden below a hidden parent, like a row of a closed window, may be idle without being listed.
  for (const Ref<PooledObject>& mark : shelf.objects)
    if (mark && !mark->object->IsShown()) return mark.Get();
  return nullptr;
}

Ref<Object> Pool::GetObject(Ref<Template> objectToPool, Object* parent) {
  Shelf& shelf = pools[&*objectToPool];
  PooledObject* mark = TakeIdle(shelf);
  if (mark) {
    // An effect that has ended by itself is still below its parent. Only widgets are moved there again, because they
    // are drawn in the order of siblings.
    if (mark->object->Parent() != parent || mark->object->GetRect()) mark->object->MoveUnder(parent);
  } else {
    mark = AddTo(shelf, *objectToPool, parent).Get();
    mark->object->SetLocalPosition({});
  }
  // First, so that the object knows of its new use when it is shown.
  ++mark->HandOut;
  mark->object->Show();
  return mark->object;
}

// Effects that hang on a unit would otherwise show again on its next user.
void Pool::RestoreHanging(const Object& holder) {
  for (std::size_t i = holder.Children().size(); i-- > 0;) {
    const Ref<Object> child = holder.Child(i);
    if (!child) continue;
    if (const Ref<PooledObject> mark = child->Get<PooledObject>(); mark && mark->pool)
      mark->pool->Restore(child);
    else
      RestoreHanging(*child);
  }
}

void Pool::Restore(Ref<Object> objToPool) {
  if (!objToPool || (objToPool->Parent() == object && !objToPool->IsShown())) return;
  RestoreHanging(*objToPool);
  Tween::KillAll(objToPool.Get());
  const bool wasSeen = objToPool->IsShownInTree();
  objToPool->Hide();
  // Below a hidden ancestor, Hide does not lead to OnHide, which would have told the pool.
  if (const Ref<PooledObject> mark = objToPool->Get<PooledObject>(); mark && !wasSeen) mark->GoIdle();
  objToPool->MoveUnder(object);
}

void Pool::Restore(Ref<Object> objToPool, std::function<void()> restoreAction) {
  Restore(objToPool);
  if (restoreAction) restoreAction();
}

void Pool::RestoreAt(Ref<Object> returned, double time, bool real) {
  if (!returned) return;
  const Ref<PooledObject> mark = returned->Get<PooledObject>();
  // A new object may ask for its return while it is being made: it has no mark yet, and this is its first use.
  returns.push_back({returned, mark ? mark->HandOut : 1, time, real});
}

void Pool::RestoreAfterTime(Ref<Object> restoreObject, float time) {
  RestoreAt(restoreObject, Time::Now() + time, false);
}

void Pool::RestoreAfterRealTime(Ref<Object> restoreObject, float time) {
  RestoreAt(restoreObject, Time::RealNow() + time, true);
}

void Pool::OnFrame() {
  for (std::size_t i = 0; i < returns.size(); ++i) {
    if ((returns[i].real ? Time::RealNow() : Time::Now()) < returns[i].time) continue;
    // Taken out of the list, because Restore may add other returns to it.
    const Return due = std::exchange(returns[i], {});
    if (!due.object) continue;
    const Ref<PooledObject> mark = due.object->Get<PooledObject>();
    if (!mark || mark->HandOut == due.use) Restore(due.object);
  }
  std::erase_if(returns, [](const Return& later) { return !later.object; });
}

void Pool::ClearAllPool() {
  pools.clear();
  ClearPool();
}

void Pool::RestoreAllPool() {
  for (auto& [source, shelf] : pools)
    for (std::size_t i = 0; i < shelf.objects.size(); ++i)
      if (const Ref<PooledObject> mark = shelf.objects[i]; mark && mark->object->IsShown()) Restore(mark->object);
}

void Pool::ClearPool() {
  for (Object* idle : std::vector(object->Children())) idle->Destroy();
}

}  // namespace kestrune
