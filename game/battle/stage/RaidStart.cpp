#include "game/battle/stage/RaidStart.h"

#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

void OpenRaidMap(StageManager& stage, const std::string& path) {
  stage.LoadMap(path);
  stage.IsStartFromFirst = true;
  stage.CurrentSectionIndex = -1;
  stage.SelectedMap->CurrentSection = stage.SelectedMap->StageSection.at(0);
  Root::Instance()->HUD->StageUI->StageSection->object->Hide();
}

Routine ChooseDish() {
  const HUD& hud = *Root::Instance()->HUD;
  ContentUI& windows = ShownContentUI();
  windows.ActivateDishSelect();
  co_await Until{[&] { return !windows.object->IsShown() || hud.IsUnattended(); }};
  if (hud.IsUnattended()) windows.DeactivateDishSelect();
  co_await Until{[] { return !StageManager::Instance()->onUseDish; }};
}

Routine OfferDish(Ref<StageManager> stage) {
  if (!stage->ShouldShowDishSelect()) co_return;
  stage->StopAllAI();
  co_await ChooseDish();
  for (const Ref<Player>& unit : stage->myTeamList) unit->StartAI();
  for (const Ref<Player>& unit : stage->CurrentSection()->EnemyList) unit->StartAI();
}

}  // namespace kestrune
