/*
 * Keeps the scene tree and carries each change in it on to component hooks, cached world places
 * and layout. Being shown flows downwards: RefreshShown compares the wanted state with the cached
 * one, and only a difference runs Activate or Deactivate, which pass on to the children. Places
 * are lazy: setters mark an object through MarkMoved, and ToWorld computes again when somebody
 * asks. Hooks run in the middle of these walks and may change the tree, so flags are set before
 * the hooks they guard. Destroy ends references and queues the object, while RunDestroyHooks
 * handles the subtree.
 */
#include "engine/scene/Object.h"

#include <algorithm>

#include "engine/scene/Component.h"
#include "engine/scene/Guard.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

namespace kestrune {

Ref<Object> Object::Make(std::string name, Object* parent) {
  Object* object = new Object;
  object->Name = std::move(name);
  // inWorld is still false here, so SetParent leaves the world's roots alone and EnterWorld adds a
  // parentless object just once. RefreshShown comes last because it needs inWorld.
  object->SetParent(parent);
  object->EnterWorld();
  object->RefreshShown();
  return object;
}

// Does not unlink itself, since the parent may be walking its list right here. Whoever deletes an
// object whose parent lives on must detach it first.
Object::~Object() {
  for (Object* child : children) delete child;
}

std::string Object::Path() const {
  return parent ? parent->Path() + "/" + Name : Name;
}

// --- Tree

Ref<Object> Object::Child(std::size_t index) const {
  return index < children.size() ? children[index] : nullptr;
}

Ref<Object> Object::Find(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  std::vector<const Object*> level{this};
  while (!level.empty()) {
    std::vector<const Object*> next;
    for (const Object* object : level)
      for (Object* child : object->children) {
        if (child->Name == name && !child->doomed) {
          if (slash == std::string_view::npos) return child;
          // The rest of the path is searched at any depth below the match, so "Body/Title" also
          // finds Body/Frame/Title. If this Body has no Title, the search goes on to the next
          // Body.
          if (const Ref<Object> found = child->Find(path.substr(slash + 1))) return found;
        }
        next.push_back(child);
      }
    level = std::move(next);
  }
  return {};
}

int Object::SiblingIndex() const {
  const std::vector<Object*>& siblings = parent ? parent->children : World::Get().Roots();
  return int(std::ranges::find(siblings, this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  std::vector<Object*>& siblings = parent ? parent->children : World::Get().roots;
  const auto here = std::ranges::find(siblings, this);
  const int last = int(siblings.size()) - 1;
  // Any index out of range means the last place. With A B C D, moving A to 2 gives B C A D, and
  // moving D to 1 gives A D B C. The object must already be in the list.
  const auto there = siblings.begin() + (index < 0 || index > last ? last : index);
  if (here == there) return;
  ++treeStamp;
  if (here < there)
    std::rotate(here, here + 1, there + 1);
  else
    std::rotate(there, here, here + 1);
  OutdateOuterLayout();
}

bool Object::IsInside(const Object* ancestor) const {
  for (const Object* at = this; at; at = at->parent)
    if (at == ancestor) return true;
  return false;
}

void Object::OutdateOuterLayout() {
  if (parent && parent->rect) parent->rect->Invalidate();
}

void Object::Detach() {
  ++treeStamp;
  // Must come before parent is cleared, as it is the old parent's layout that loses a member.
  // SetParent does the same for the new one.
  if (ownShown) OutdateOuterLayout();
  // From the end, because most objects that leave a parent were added lately.
  if (parent)
    parent->children.erase(std::find(parent->children.rbegin(), parent->children.rend(), this).base() - 1);
  else if (inWorld)
    std::erase(World::Get().roots, this);
  parent = nullptr;
}

void Object::SetParent(Object* newParent) {
  // Checked before Detach, so a refused move leaves the tree as it was. IsInside counts the object
  // itself, so it cannot become its own parent either.
  if (newParent && newParent->IsInside(this)) throw std::logic_error("an object cannot move below itself");
  Detach();
  parent = newParent;
  if (parent)
    parent->children.push_back(this);
  else if (inWorld)
    World::Get().roots.push_back(this);
  // MarkMoved returns at once for a marked object. Clearing the mark makes sure that the watchers
  // hear of the new parent.
  moved = false;
  MarkMoved();
  if (ownShown) OutdateOuterLayout();
  if (rect && rect->known) rect->Follow();
}

void Object::PlaceUnder(Object* newParent) {
  if (newParent == parent) return MakeLastSibling();
  SetParent(newParent);
  RefreshShown();
}

void Object::MoveUnder(Object* newParent) {
  if (newParent == parent) return MakeLastSibling();
  // Read before SetParent, because these values come from the old chain of parents.
  const Vec3 position = WorldPosition(), scale = WorldScale();
  const float turn = WorldTurn();
  SetParent(newParent);
  const Vec3 outer = parent ? parent->WorldScale() : Vec3{1, 1, 1};
  // A world scale of 6 below a parent of scale 3 needs a local 2. Below a scale of 0 no local
  // value could restore it, so 0 is taken.
  const auto divide = [](float whole, float part) { return part == 0 ? 0 : whole / part; };
  SetLocalScale({divide(scale.x, outer.x), divide(scale.y, outer.y), divide(scale.z, outer.z)});
  SetWorldTurn(turn);
  SetWorldPosition(position);
  RefreshShown();
}

// --- Shown

void Object::SetShown(bool show) {
  if (ownShown == show || (show && doomed)) return;
  ownShown = show;
  ++treeStamp;
  OutdateOuterLayout();
  RefreshShown();
}

void Object::RefreshShown() {
  // One look at the parent is enough, because its shownInTree already covers all its ancestors. It
  // must therefore be up to date before its children are refreshed.
  const bool wanted = inWorld && ownShown && (!parent || parent->shownInTree);
  if (wanted == shownInTree) return;
  if (wanted)
    Activate();
  else
    Deactivate();
}

// Hooks may take members out of the list, which moves the others up. The visit then begins anew, so a repeated call
// must do no harm.
template <class List, class Call>
static void VisitChanging(const List& list, Call&& call) {
  for (std::size_t i = 0; i < list.size();) {
    auto* const member = std::to_address(list[i]);
    call(*member);
    // If the call on B in A B C removes A, slot 1 now holds C, so the visit restarts and calls B
    // again before C. The old pointer is only compared, never followed, as its target may be gone.
    i = i < list.size() && std::to_address(list[i]) == member ? i + 1 : 0;
  }
}

// Hooks may show, hide, add and move anything, so every step looks at the present state anew.
void Object::Activate() {
  shownInTree = true;
  VisitChanging(components, [this](Component& component) {
    if (shownInTree) ActivateComponent(component);
  });
  VisitChanging(children, [](Object& child) { child.RefreshShown(); });
}

void Object::ActivateComponent(Component& component) {
  if (!component.created) {
    // Set before the hook, so that a repeated visit cannot run OnCreate twice.
    component.created = true;
    Guarded(&component, "OnCreate", [&] { component.OnCreate(); });
  }
  // OnCreate may have hidden the object, or hidden and shown it again, in which case a nested call
  // has already done the rest.
  if (!shownInTree || component.shown) return;
  component.shown = true;
  World& world = World::Get();
  if (!component.started && component.GetClass().hooks.start) world.toStart.push_back(&component);
  // Joins the frame before OnShow runs, so a hook that hides the object finds a complete state to
  // undo.
  if (component.enabled) world.AddToFrame(component);
  Guarded(&component, "OnShow", [&] { component.OnShow(); });
}

void Object::Deactivate() {
  shownInTree = false;
  VisitChanging(components, [this](Component& component) {
    if (!shownInTree) DeactivateComponent(component);
  });
  VisitChanging(children, [](Object& child) { child.RefreshShown(); });
}

void Object::DeactivateComponent(Component& component) {
  // Also of a component that was never shown because its OnCreate has hidden the object.
  component.StopAllRoutines();
  if (!component.shown) return;
  component.shown = false;
  if (component.enabled) World::Get().RemoveFromFrame(component);
  Guarded(&component, "OnHide", [&] { component.OnHide(); });
}

// Only the top of a subtree can join the roots; the objects below have a parent. Nothing is shown
// yet, so RefreshShown has to follow, as in Make.
void Object::EnterWorld() {
  if (inWorld) return;
  inWorld = true;
  if (!parent) World::Get().roots.push_back(this);
  for (const auto& component : components) World::Get().Register(*component);
  for (Object* child : children) child->EnterWorld();
}

// --- End

void Object::Destroy() {
  if (doomed) return;
  // First, so that the hooks of hiding can neither show it again nor destroy it twice.
  doomed = true;
  // Hiding comes before the lives end, so references to the object and its components still work
  // inside OnHide.
  SetShown(false);
  life.End();
  for (const auto& component : components) component->life.End();
  World::Get().doomed.push_back(this);
}

void Object::RunDestroyHooks() {
  // What lies below a destroyed object goes with it, and needs no end of its own.
  doomed = true;
  VisitChanging(components, [](Component& component) {
    // Clearing created first keeps a restarted visit from running OnDestroy twice. A component
    // whose OnCreate never ran gets no OnDestroy.
    if (std::exchange(component.created, false)) Guarded(&component, "OnDestroy", [&] { component.OnDestroy(); });
  });
  VisitChanging(children, [](Object& child) { child.RunDestroyHooks(); });
}

// --- Place

Vec3 Object::LocalPosition() const {
  if (rect) rect->Settle();
  return localPosition;
}

void Object::SetLocalPosition(Vec3 position) {
  localPosition = position;
  if (rect) rect->OnPlaced();
  MarkMoved();
}

void Object::SetLocalTurn(float degrees) {
  localTurn = degrees;
  MarkMoved();
}

void Object::SetLocalScale(Vec3 scale) {
  // Units set their scale each frame to say where they look, mostly without a change.
  if (scale.x == localScale.x && scale.y == localScale.y && scale.z == localScale.z) return;
  localScale = scale;
  MarkMoved();
}

// If an object is marked, so is all below it: a child that works out its place has its parent do so first.
void Object::MarkMoved() {
  if (moved) return;
  moved = true;
  for (PlaceWatcher* watcher = watchers; watcher; watcher = watcher->next) watcher->OnPlaceChanged();
  // A false flag means that no child has worked out its place since the last marking, so they are
  // all still marked and the walk can stop.
  if (!std::exchange(hasAskedChild, false)) return;
  for (Object* child : children) child->MarkMoved();
}

// The list runs through the watcher's own next, so a watcher can be in one list at a time, and
// adding it twice would close a loop.
void Object::Watch(PlaceWatcher& watcher) {
  watcher.next = std::exchange(watchers, &watcher);
}

// The watcher must be in this list, since the search has no other end.
void Object::Unwatch(PlaceWatcher& watcher) {
  PlaceWatcher** at = &watchers;
  while (*at != &watcher) at = &(*at)->next;
  *at = watcher.next;
}

const Transform2& Object::ToWorld() const {
  if (moved) {
    if (rect) rect->Settle();
    const Transform2 outer = parent ? parent->ToWorld() : Transform2();
    toWorld = outer * Transform2::Make(localPosition, localTurn, localScale);
    moved = false;
    // Without this, the next MarkMoved of the parent would skip its children and this cached
    // transform would go stale.
    if (parent) parent->hasAskedChild = true;
  }
  return toWorld;
}

Vec3 Object::WorldPosition() const {
  const Transform2& place = ToWorld();
  // Depth is a plain sum that ignores scale: 1 below 2 below 5 gives 8.
  float z = localPosition.z;
  for (const Object* at = parent; at; at = at->parent) z += at->localPosition.z;
  return {place.tx, place.ty, z};
}

void Object::SetWorldPosition(Vec3 position) {
  if (!parent) return SetLocalPosition(position);
  const Vec2 local = parent->ToWorld().Inverse() * Vec2(position);
  SetLocalPosition({local, position.z - parent->WorldPosition().z});
}

float Object::WorldTurn() const {
  if (!parent) return localTurn;
  const Vec3 outer = parent->WorldScale();
  // A parent mirrored on one axis reverses the turn: 10 below a mirrored parent at 30 gives 20.
  // Mirrored on both axes, the signs cancel. SetWorldTurn undoes the same rule.
  return parent->WorldTurn() + (outer.x * outer.y < 0 ? -localTurn : localTurn);
}

void Object::SetWorldTurn(float degrees) {
  if (!parent) return SetLocalTurn(degrees);
  const Vec3 outer = parent->WorldScale();
  const float turn = degrees - parent->WorldTurn();
  SetLocalTurn(outer.x * outer.y < 0 ? -turn : turn);
}

Vec3 Object::WorldScale() const {
  if (!parent) return localScale;
  const Vec3 outer = parent->WorldScale();
  return {outer.x * localScale.x, outer.y * localScale.y, outer.z * localScale.z};
}

void Object::Translate(Vec3 way) {
  // Only the object's own turn is applied, as the result is added to a position in the parent's
  // space.
  const Vec2 turned = Transform2::Make({}, localTurn, {1, 1}).Direction(way);
  SetLocalPosition(LocalPosition() + Vec3(turned, way.z));
}

// --- Components

Component* Object::Add(const ClassInfo& info) {
  if (!info.make) throw std::logic_error("cannot make a " + std::string(info.name));
  // The former value is put back afterwards, because a component's constructor may itself add
  // components.
  Object* const outer = std::exchange(constructing, this);
  // Owns the new instance until the cast has succeeded, so the throw below frees it.
  std::unique_ptr<Authored> made(info.make());
  constructing = outer;
  Component* component = dynamic_cast<Component*>(made.get());
  if (!component) throw std::logic_error(std::string(info.name) + " is no component");
  made.release();
  components.emplace_back(component);
  if (inWorld) World::Get().Register(*component);
  if (shownInTree) ActivateComponent(*component);
  return component;
}

void Object::Remove(Component* component) {
  const auto found = std::ranges::find(components, component, &std::unique_ptr<Component>::get);
  if (found == components.end()) return;
  // The world takes ownership before any hook runs, which keeps the component alive through them.
  // The emptied slot is erased at once, so hooks never meet a null entry.
  World::Get().removedComponents.push_back(std::move(*found));
  components.erase(found);
  DeactivateComponent(*component);
  if (component->created) Guarded(component, "OnDestroy", [&] { component->OnDestroy(); });
  component->life.End();
}

}  // namespace kestrune
