#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// A pickup of the battle. It comes from the pool and goes back there when it is collected.
class DropItem : public Component {
  CONTENT(DropItem);

 public:
  // What collecting the pickup does; set by whoever drops it.
  Action OnItemEarned;
  int Amount = 0;

  virtual void SetAmount(double amount);
  // It is collected when it gets there, and at once when the target is gone or dead.
  void MoveToTarget(Ref<Object> target);

 protected:
  virtual Routine MoveTargetRoutine(Ref<Object> target);
  void Collect();
  // Leaves the field without paying.
  void Remove();

 private:
  RoutineHandle moveRoutine;
};

class DropExp : public DropItem {
  CONTENT(DropExp);
};

class DropPotion : public DropItem {
  CONTENT(DropPotion);
};

class DropTransformationCoin : public DropItem {
  CONTENT(DropTransformationCoin);
};

class DropRouletteCoin : public DropItem {
  CONTENT(DropRouletteCoin);

 public:
  FIELD(Ref<class Template>, UIDropRouletteCoin);
};

// A power-up, which lies where it fell until a hero touches it.
class DungeonItem : public DropItem {
  CONTENT(DungeonItem);

 public:
  void OnTriggerEnter(Collider& other) override;
};

class DungeonSpeedItem : public DungeonItem {
  CONTENT(DungeonSpeedItem);
};

class DungeonRangeItem : public DungeonItem {
  CONTENT(DungeonRangeItem);
};

class DungeonMagnetItem : public DungeonItem {
  CONTENT(DungeonMagnetItem);
};

}  // namespace kestrune
