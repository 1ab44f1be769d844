#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/town/lumberyard/FieldLayout.h"

namespace kestrune {

class Lumberyard;

// What shows one cell of the field. It comes from the scene's pool, and shows other cells before and afterwards.
class FieldThing : public Component {
  CONTENT(FieldThing);

 public:
  virtual void Initialize(Ref<Lumberyard> newYard, int newCell);
  // Within the avatar's reach; and so far away that a pickup is not to be seen.
  bool IsNearPlayer() const;
  bool IsFarFromPlayer() const;

 protected:
  FieldCell& Cell() const;
  // Empties the cell, and goes back to the pool.
  void Remove();

  Ref<Lumberyard> yard;

 private:
  float DistanceToPlayer() const;

  int cell = 0;
};

// The field of a run. All cells are data; only those around the avatar have an object, so that the cost of a frame
// does not grow with the field.
class MiningField : public Component {
  CONTENT(MiningField);

 public:
  // In the order of FieldCell::Kind.
  FIELD(std::vector<Ref<class Template>>, ThingPrefabs);

  FieldLayout Layout;

  void SetLayout(Ref<Lumberyard> newYard, FieldLayout layout);
  // Gives objects to the cells that may be seen from there, and takes them from all others.
  void ShowAround(Vec2 position);
  void Release(int cell);
  // Null for a cell that is empty or out of sight.
  Ref<FieldThing> ThingAt(int cell) const { return things.at(cell); }

 private:
  // Columns and rows; those at `right` and `top` are not included.
  struct Range {
    int left = 0, bottom = 0, right = 0, top = 0;

    bool operator==(const Range&) const = default;
    bool Contains(int column, int row) const { return column >= left && column < right && row >= bottom && row < top; }
  };

  void ShowRange(Range range);
  void Place(int cell);

  Ref<Lumberyard> yard;
  Range shown;
  std::vector<Ref<FieldThing>> things;
};

}  // namespace kestrune
