#pragma once

#include "game/growth/cards/CardSlot.h"

namespace kestrune {

// A slot in which the coworker stands, above a panel that shows its buff and its equip stat in turns.
class CoworkerSlot : public CardSlot {
  CONTENT(CoworkerSlot);

 public:
  FIELD(Ref<class Skeleton>, CharacterAnim);
  FIELD(Ref<class Label>, Grade);
  FIELD(Ref<Object>, BuffContent);
  FIELD(Ref<Object>, EquipContent);
  FIELD(Ref<Object>, UnequipContent);
  FIELD(Ref<class Label>, BuffStat);
  FIELD(Ref<class Label>, BuffValue);
  FIELD(Ref<class Label>, BuffCoolDown);
  FIELD(Ref<class Label>, BuffDuration);
  FIELD(Ref<class Label>, EquipStat);
  FIELD(Ref<class Label>, EquipStatValue);

  void Show(const CardCollection& cards, int cardId, bool isLocked) override;
  // Shows the panel whose turn it is; `inverse` takes the other one, and starts the wait anew.
  void UpdateCoworkerBonusInfo(bool inverse);

 private:
  void RestartInfoRoutine();
  Routine StartInfoRoutine();

  RoutineHandle infoRoutine;
  // The panel that the next switch shows.
  bool showBuff = true;
};

}  // namespace kestrune
