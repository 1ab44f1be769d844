#pragma once

#include <cstddef>
#include <vector>

#include "engine/physics/Collider.h"

namespace kestrune {

// The colliders that a query found, in the order of their making. They may be destroyed while one walks through them:
// those are then left out. The list behind it is used again, so queries allocate nothing.
class Hits {
 public:
  Hits();
  ~Hits();
  Hits(Hits&& other) noexcept : list(std::move(other.list)) {}
  Hits& operator=(Hits&&) = delete;

  // True when nothing was found; what has been destroyed since then counts as found.
  bool IsEmpty() const { return list.empty(); }

  class Iterator {
   public:
    Collider& operator*() const { return **at; }
    Iterator& operator++() {
      ++at;
      SkipDestroyed();
      return *this;
    }
    bool operator==(const Iterator& o) const { return at == o.at; }

   private:
    friend class Hits;
    Iterator(const Ref<Collider>* at, const Ref<Collider>* end) : at(at), end(end) { SkipDestroyed(); }
    void SkipDestroyed() {
      while (at != end && !*at) ++at;
    }
    const Ref<Collider>* at;
    const Ref<Collider>* end;
  };
  Iterator begin() const { return {list.data(), list.data() + list.size()}; }
  Iterator end() const { return {list.data() + list.size(), list.data() + list.size()}; }

 private:
  friend class Physics;
  std::vector<Ref<Collider>> list;
};

// Asks which colliders are somewhere, at once and with all moves made so far:
//
//   for (Collider& hit : Physics::InCircle(position, 2)) hit.Get<Player>();
class Physics {
 public:
  static Hits InCircle(Vec2 center, float radius, CollisionLayers layers = CollisionLayer::Body);
  // The box is not turned.
  static Hits InBox(Vec2 center, Vec2 size, CollisionLayers layers = CollisionLayer::Body);
  static Hits AtPoint(Vec2 point, CollisionLayers layers = CollisionLayer::Body);

 private:
  static Hits Find(const Footprint& shape, CollisionLayers layers);
};

}  // namespace kestrune
