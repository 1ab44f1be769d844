#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// The chance of each grade in one summon category, level by level.
class GachaInfoPopup : public Component {
  CONTENT(GachaInfoPopup);

 public:
  FIELD(Ref<class Button>, PrevBtn);
  FIELD(Ref<class Button>, NextBtn);
  FIELD(Ref<class Button>, CloseBtn);
  FIELD(Ref<class Label>, Level);
  FIELD(std::vector<Ref<class GachaProbabilityItem>>, Items);
  // Opens the community's board of published chances.
  FIELD(Ref<class Button>, ShowInfoBtn);

  // Starts at the player's level.
  void Initialize(Ref<class SummonPopup> menu, int category);
  void UpdateGachaProbability(int level);

  void OnCreate() override;

 private:
  Ref<class SummonPopup> summonPopup;
  int idx = 0, currLevel = 1;
};

}  // namespace kestrune
