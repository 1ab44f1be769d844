#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DropItem;

// A chest on the battlefield. It opens once and throws out five pickups, or turns out to be a mimic.
class StageBox : public Component {
  CONTENT(StageBox);

 public:
  FIELD(Ref<class Template>, MimicTrapEffect);
  FIELD(bool, IsMimic, false);

  void DropItems() { DropItemAfterTime(0); }
  void DropItemAfterTime(float seconds);
  void DropIngredientAfterTime(float seconds);

  // The pickup that is thrown at that turn.
  static Ref<DropItem> GetRandomDropItem(int index);
  static Ref<DropItem> GetRandomDropIngredient(int index);

  void OnTriggerEnter(Collider& other) override;

 private:
  Routine OpenRoutine(float delay, Ref<DropItem> (*draw)(int index));
  Routine MimicRoutine();

  bool isOpened = false;
};

// An enemy of the current section.
void SpawnMimicAt(Vec3 position);

}  // namespace kestrune
