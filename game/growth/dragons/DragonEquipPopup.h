#pragma once

#include <set>

#include "game/ui/SubPopup.h"

namespace kestrune {

struct TransformationDataContainer;

// One dragon with its skill, and the button that makes it the dragon in use.
class DragonEquipPopup : public SubPopup {
  CONTENT(DragonEquipPopup);

 public:
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<class Label>, DragonCond);
  FIELD(Ref<class Button>, EquipBtn);
  FIELD(Ref<class Label>, EquipText);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, SkillTitle);
  FIELD(Ref<class Label>, SkillDesc);
  FIELD(Ref<Object>, Dot);

  // Dragons that have just joined: the popup shows a dot when it next opens for one of them.
  std::set<int> NewDragons;

  virtual void Initialize(int dragonIdx);
  int DragonIdx() const;
  bool IsLocked() const;

 protected:
  void BindButtons() override;
  // The text that tells how to get the dragon.
  virtual std::string Condition() const;
  virtual void Equip();

  const TransformationDataContainer* data = nullptr;

 private:
  void UpdateButton();
};

}  // namespace kestrune
