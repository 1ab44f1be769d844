#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// The chance of one grade at a box level and at the next.
class GradeListItem : public Component {
  CONTENT(GradeListItem);

 public:
  FIELD(Ref<class Label>, CurrPercent);
  FIELD(Ref<class Label>, NextPercent);

  void Initialize(int grade, int boxLevel);
};

// What the equipment box gives now, and what it will give one level higher.
class EquipmentBoxInfoPopup : public SubPopup {
  CONTENT(EquipmentBoxInfoPopup);

 public:
  FIELD(Ref<Object>, LevelCond);
  FIELD(Ref<class Label>, CurrLevel);
  FIELD(Ref<class Label>, NextLevel);
  FIELD(Ref<Object>, Maxlevel);
  FIELD(std::vector<Ref<GradeListItem>>, GradeListItems);
  FIELD(Ref<class Skeleton>, LevelUpFx);

  void Initialize();
  void ActivateLevelUpFx();
};

}  // namespace kestrune
