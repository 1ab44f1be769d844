#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// What the sword's level gives the hero now and next, and the way to more dragon skins.
class DragonSwordFrame : public Component {
  CONTENT(DragonSwordFrame);

 public:
  FIELD(Ref<Object>, Title);
  FIELD(Ref<class Label>, TitleText);
  // Attack, hit points and defence at this level, then at the next.
  FIELD(std::vector<Ref<class StatItem>>, StatItems);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Label>, Description);
  FIELD(std::vector<Ref<class Button>>, SwordButtons);
  FIELD(Ref<class Button>, StatBtn);
  FIELD(Ref<class Button>, GetSkinBtn);
  FIELD(Ref<Object>, GetSkinDot);

  void Initialize(Ref<DragonPopup> popup);
  void UpdateStatItem();
  void UpdateCombatPower();
  void UpdateDescription();

  void OnCreate() override;
};

}  // namespace kestrune
