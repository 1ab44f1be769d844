#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// One card that has risen.
struct UpgradeData {
  int PrevLevel = 0, UpgradeLevel = 0, Grade = 0;
  std::string SpriteName;
};

// Shows such a card, and counts its level up.
class UpgradeItem : public Component {
  CONTENT(UpgradeItem);

 public:
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, PrevLevel);
  FIELD(Ref<class Label>, UpgradeLevel);
  FIELD(Ref<class Skeleton>, Fx);
  // Of the counter, once it counts.
  FIELD(struct Color, Color);

  void Initiallize(const UpgradeData& upgrade);
  void ActivateFx();
  void AnimateUpgradeLevel() { StartRoutine(AnimRoutine()); }

 private:
  Routine AnimRoutine();

  UpgradeData data;
};

}  // namespace kestrune
