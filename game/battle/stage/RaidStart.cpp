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

Routine OfferDish(Ref<StageManager> stage) {
  if (!stage->ShouldShowDishSelect()) co_return;
  stage->StopAllAI();
  ShownContentUI().ActivateDishSelect();
  while (ContentUI::Instance().object->IsShown()) co_await NextFrame{};
  while (stage->onUseDish) co_await NextFrame{};
  for (const Ref<Player>& unit : stage->myTeamList) unit->StartAI();
  for (const Ref<Player>& unit : stage->CurrentSection()->EnemyList) unit->StartAI();
}

}  // namespace kestrune
