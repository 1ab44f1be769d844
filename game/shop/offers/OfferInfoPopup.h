#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Tells more of the companion or the dragon of a first-buy offer.
class OfferInfoPopup : public Component {
  CONTENT(OfferInfoPopup);

 public:
  FIELD(Ref<class Button>, InfoCloseBtn);
  FIELD(Ref<Object>, CoworkerInfo);
  FIELD(Ref<Object>, DragonInfo);
  FIELD(Ref<class Skeleton>, DragonAnim_Info);
  FIELD(Ref<class Label>, DragonName);
  FIELD(Ref<Object>, BonusStat);
  FIELD(Ref<Object>, NoStat);
  FIELD(Ref<class Label>, BonusStatName);
  FIELD(Ref<class Label>, BonusStatValue);
  // Attack, hit points and defence at the present dragon level, then at the next.
  FIELD(std::vector<Ref<class StatItem>>, StatItems);

  void ActivateCoworkerInfo();
  void ActivateDragonInfo(int dragonIdx, bool withBonus);
  static void ShowDragon(Skeleton& figure, int dragonIdx);

  void OnCreate() override;

 private:
  void UpdateDragonStat(int characterKey);
};

}  // namespace kestrune
