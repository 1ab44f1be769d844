/*
 * Repacks the hero's skin wherever a hero is present, so that pieces put on beforehand become
 * visible; the hero window counts as soon as it exists, even if it is not open, and absent places
 * are skipped.
 */
#include "game/growth/hero/HeroLook.h"

#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/town/Village.h"
#include "game/town/VillagePlayer.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void ShowHeroLook() {
  if (const auto window = ContentUI::Instance().HeroPopup) window->RepackSkinOnce();
  if (const StageManager* stage = StageManager::Instance(); stage && stage->Hero)
    stage->Hero->DissolveController->RepackAtlas();
  if (const Village* village = Village::Instance(); village && village->player) village->player->RepackAtlas();
}

}  // namespace kestrune
