#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// A card whose level has risen.
struct UpgradeData {
  int PrevLevel = 0, UpgradeLevel = 0, Grade = 0;
  std::string SpriteName;
};

// Shows an upgraded card, and counts up to its new level.
class UpgradeItem : public Component {
  CONTENT(UpgradeItem);

 public:
  FIELD(Ref<class Image>, BG);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, PrevLevel);
  FIELD(Ref<class Label>, UpgradeLevel);
  FIELD(Ref<class Skeleton>, Fx);
  // The colour that the new level takes when it counts up.
  FIELD(struct Color, Color);

  void Initiallize(const UpgradeData& upgrade);
  void ActivateFx();
  void AnimateUpgradeLevel() { StartRoutine(AnimRoutine()); }

 private:
  Routine AnimRoutine();

  UpgradeData data;
};

}  // namespace kestrune
