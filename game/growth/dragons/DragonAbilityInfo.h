#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The stats with which the dragon in use fights.
class DragonAbilityInfo : public Component {
  CONTENT(DragonAbilityInfo);

 public:
  // Attack, defence and hit points; in the enlarged view critical damage and chance, evasion and accuracy.
  FIELD(std::vector<Ref<class Label>>, TrainingStatText);
  FIELD(Ref<Object>, SizeUpBG);
  FIELD(Ref<class Button>, StatSizeUpBtn);
  FIELD(Ref<class Button>, StatResetBtn);

  void Initialize();
  void UpdateStat();

  void OnCreate() override;

 private:
  void Enlarge(bool enlarged);
};

}  // namespace kestrune
