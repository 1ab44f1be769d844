#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/modes/DungeonListPopup.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateDungeon(Action backAction, bool loadFromDungeon) {
  PlayOpeningSound();
  Open(DungeonListPopup);
  DungeonListPopup->BackButtonAction = std::move(backAction);
  if (loadFromDungeon) DungeonListPopup->SetDungeonScrollTarget(Root::Instance()->DungeonIdx);
}
void ContentUI::DeactivateDungeon() {
  Close(DungeonListPopup, Container::Hide);
  Root::Instance()->HUD->CheckDungeonNotice();
}

void ContentUI::ActivateTowerPopup() {
  Open(TowerPopup);
}
void ContentUI::DeactivateTowerPopup() {
  Close(TowerPopup, Container::Hide);
}

void ContentUI::ActivateWorldBoss(std::int64_t totalDamage) {
  OpenOnFirstUse(WorldBossSettingPopup, [=, this](auto& window) {
    window.Initialize(this);
    const std::int64_t listed = Root::Instance()->Ranking->WorldBossRankInfo.GetRankTotalScore();
    window.UpdateWorldBossServerDamage(std::max(totalDamage, listed));
  });
}
void ContentUI::DeactivateWorldBoss() {
  Discard(WorldBossSettingPopup, Container::Hide);
}

}  // namespace kestrune
