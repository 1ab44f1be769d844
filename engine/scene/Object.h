#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Component;
class Drawable;
class DrawScope;
class Rect;
struct ClassInfo;

// Hears when the place of an object in the world may have changed, by an ancestor too: once, and then not again before
// that place has been read.
class PlaceWatcher {
 public:
  virtual ~PlaceWatcher() = default;

 private:
  friend class Object;
  virtual void OnPlaceChanged() = 0;
  PlaceWatcher* next = nullptr;
};

// A node of the scene tree: a name, a place and components. Objects live until they are destroyed; keep a Ref to them.
class Object {
 public:
  // Makes an empty, shown object below the parent or, without one, at the top of the scene.
  static Ref<Object> Make(std::string name, Object* parent = nullptr);
  ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  std::string Name;
  const Life& GetLife() const { return life; }
  // "Stage/Player/Bar", for log lines.
  std::string Path() const;

  // --- Tree. The order of siblings is the order of drawing and of layout.
  Object* Parent() const { return parent; }
  const std::vector<Object*>& Children() const { return children; }
  // Null when there are fewer.
  Ref<Object> Child(std::size_t index) const;
  // The first descendant at a path of names such as "Body/Title", searched breadth first for its first name.
  Ref<Object> Find(std::string_view path) const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void MakeLastSibling() { SetSiblingIndex(-1); }
  bool IsInside(const Object* ancestor) const;
  // Changes the parent and stays where it stands in the world.
  void MoveUnder(Object* newParent);
  // Changes the parent and keeps its local place.
  void PlaceUnder(Object* newParent);

  // --- Shown. IsShown tells the object's own flag; the object is seen only when its ancestors are shown too.
  bool IsShown() const { return ownShown; }
  bool IsShownInTree() const { return shownInTree; }
  void SetShown(bool show);
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }

  // The object goes at the end of the frame; references to it read as null at once.
  void Destroy();
  bool IsDestroyed() const { return life.HasEnded(); }
  // Survives scene loads, with everything below it. Only for objects at the top of the scene.
  void Keep() { kept = true; }
  bool IsKept() const { return kept; }

  // --- Place. Turns are in degrees about the view axis; a negative x scale mirrors the object and its children.
  Vec3 LocalPosition() const;
  void SetLocalPosition(Vec3 position);
  float LocalTurn() const { return localTurn; }
  void SetLocalTurn(float degrees);
  Vec3 LocalScale() const { return localScale; }
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }

  Vec3 WorldPosition() const;
  void SetWorldPosition(Vec3 position);
  float WorldTurn() const;
  void SetWorldTurn(float degrees);
  Vec3 WorldScale() const;
  const Transform2& ToWorld() const;
  // Moves along its own axes: turned, not scaled.
  void Translate(Vec3 way);
  void Watch(PlaceWatcher& watcher);
  void Unwatch(PlaceWatcher& watcher);

  // --- Components.
  template <class T>
  Ref<T> Add() {
    return static_cast<T*>(Add(T::StaticClass()));
  }
  Component* Add(const ClassInfo& info);
  // Takes one component off; it goes at the end of the frame.
  void Remove(Component* component);
  const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

  // The first component of class T, or derived from it, or implementing it.
  template <class T>
  Ref<T> Get() const {
    for (const auto& component : components)
      if (T* found = As<T>(component.get())) return Ref<T>(found, LifeOf(*component));
    return {};
  }
  // On the object itself or else, depth first, below it; hidden ones too.
  template <class T>
  Ref<T> GetInChildren() const {
    if (const Ref<T> found = Get<T>()) return found;
    for (const Object* child : children)
      if (const Ref<T> found = child->GetInChildren<T>()) return found;
    return {};
  }
  template <class T>
  Ref<T> GetInParents() const {
    for (const Object* at = this; at; at = at->parent)
      if (const Ref<T> found = at->Get<T>()) return found;
    return {};
  }
  // Calls back for each on the object and below it, depth first, hidden ones too.
  template <class T, class Call>
  void ForEachInChildren(Call&& call) const {
    for (const auto& component : components)
      if (T* found = As<T>(component.get())) call(*found);
    for (const Object* child : children) child->ForEachInChildren<T>(call);
  }

  // Changes with every change of any tree: whoever keeps a drawing order compares it.
  static std::uint64_t TreeStamp() { return treeStamp; }
  // The rectangle of an interface widget; null for everything else.
  Rect* GetRect() const { return rect; }

 private:
  friend class Component;
  friend class Drawable;
  friend class DrawList;
  friend class DrawScope;
  friend class World;
  friend class Template;
  friend class TemplateBuilder;
  friend class TemplateCopier;
  friend class Rect;

  Object() = default;
  template <class T>
  static T* As(Component* component) {
    return dynamic_cast<T*>(component);
  }
  static const Life& LifeOf(const Component& component);

  void SetParent(Object* newParent);
  void Detach();
  void OutdateOuterLayout();
  void RefreshShown();
  void Activate();
  void Deactivate();
  void ActivateComponent(Component& component);
  void DeactivateComponent(Component& component);
  void MarkMoved();
  void EnterWorld();
  void RunDestroyHooks();

  Life life;
  Object* parent = nullptr;
  std::vector<Object*> children;
  // The first of the components that draw, and of those that say how; each knows the next.
  Drawable* drawables = nullptr;
  DrawScope* drawScopes = nullptr;
  std::vector<std::unique_ptr<Component>> components;
  Rect* rect = nullptr;
  // The place among the objects of its template, depth first.
  int templateNumber = 0;
  bool ownShown = true, shownInTree = false, inWorld = false, kept = false, doomed = false;

  Vec3 localPosition, localScale{1, 1, 1};
  float localTurn = 0;
  mutable Transform2 toWorld;
  mutable bool moved = true;
  // Most children of a unit are hidden or out of sight: nobody asks for their place, so they need not hear of a move.
  mutable bool hasAskedChild = false;
  PlaceWatcher* watchers = nullptr;

  static inline std::uint64_t treeStamp = 0;
  // The object whose component is being constructed.
  static inline Object* constructing = nullptr;
};

}  // namespace kestrune
