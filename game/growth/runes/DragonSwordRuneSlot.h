#pragma once

#include "engine/scene/Component.h"
#include "game/growth/runes/RuneRules.h"

namespace kestrune {

class DragonSwordRuneFrame;

// One of the six rune slots of the sword.
class DragonSwordRuneSlot : public Component {
  CONTENT(DragonSwordRuneSlot);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, UnlockLevel);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Image>, SlotBG);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Button>, SwordRuneBtn);
  FIELD(Ref<class Button>, UnequipBtn);
  FIELD(Ref<class Skeleton>, FusionRuneEffect);

  int SlotIdx = 0;

  void Initialize(int key, Ref<DragonSwordRuneFrame> frame);
  bool IsLocked() const { return IsRuneSlotLocked(SlotIdx); }
  bool IsEmpty() const { return id == NoRune; }
  void Unequip();
  void OnCreate() override;

 private:
  void ShowInfo();

  int id = NoRune;
  Ref<DragonSwordRuneFrame> popup;
};

}  // namespace kestrune
