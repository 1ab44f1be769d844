#include "game/growth/StatChange.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void RefreshHeroStats() {
  Root::Instance()->HUD->UpdateCombatPower();
  const ContentUI& windows = ContentUI::Instance();
  if (IsOpen(windows.HeroPopup)) windows.HeroPopup->UpdateCombatPower();
  if (IsOpen(windows.DragonPopup)) windows.DragonPopup->UpdateCombatPower();
  CheckNotices({Notice::Hero, Notice::Dragon});
  const StageManager* stage = StageManager::Instance();
  if (!stage || !stage->Hero) return;
  stage->Hero->ApplyPlayerBonusStat();
  for (const Ref<Player>& unit : stage->myTeamList)
    if (unit && unit->IsDragon) unit->ApplyDragonBonusStat();
}

StatChange::StatChange() : Before(Root::Instance()->GetAllCombatPower()) {}

std::int64_t StatChange::Announce() const {
  RefreshHeroStats();
  const std::int64_t after = Root::Instance()->GetAllCombatPower();
  if (after != Before) Root::Instance()->HUD->ActivateCombatPowerAlert(Before, after);
  return after;
}

void StatChange::AnnounceAlways() const {
  if (Announce() == Before) Root::Instance()->HUD->ActivateCombatPowerAlert(Before, Before);
}

}  // namespace kestrune
