#pragma once

#include "engine/scene/Held.h"
#include "game/arena/PVPRankItem.h"

namespace kestrune {

// An opponent to choose.
class PVPEnemyItem : public PVPRankItem {
  CONTENT(PVPEnemyItem);

 public:
  FIELD(Ref<class Button>, BattleBtn);
  // Shown in place of BattleBtn for an opponent who was fought a short while ago.
  FIELD(Ref<class Button>, CanNotBattleBtn);
  Held<PVPPlayerData> playerData;

  // A real opponent cannot be fought until the details have arrived.
  void Initialize(Held<PVPPlayerData> opponent);
  void AllowBattle();
  void OnCreate() override;

 private:
  void ShowBattleButton(bool mayFight);
  void CheckWait();
  void StartBattle();
};

}  // namespace kestrune
