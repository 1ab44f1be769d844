#pragma once

#include <string>

#include "game/ui/SubPopup.h"

namespace kestrune {

struct DragonSwordDataContainer;

// One sword with its skill, and the button that takes it up or lays it down.
class DragonSwordEquipPopup : public SubPopup {
  CONTENT(DragonSwordEquipPopup);

 public:
  FIELD(Ref<class Skeleton>, SwordAnim);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Label>, Cond);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Label>, EquipText);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, SkillTitle);
  FIELD(Ref<class Label>, SkillDesc);
  FIELD(Ref<Object>, Dot);

  // Runs once, at the next opening.
  Action OpenAction;

  virtual void Initialize(int dragonSword);
  int DragonSword() const;
  bool IsLocked() const;

 protected:
  // The text that tells how to get the sword.
  virtual std::string Condition() const;

 private:
  void BindButtons() override;
  void UpdateButton();
  void Equip();

  const DragonSwordDataContainer* data = nullptr;
};

}  // namespace kestrune
