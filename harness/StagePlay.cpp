#include "harness/StagePlay.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "harness/BootedGame.h"

namespace kestrune {

Routine StagePlay::GoTo(int stage, int section) {
  Root& root = *Root::Instance();
  // Otherwise the battle that is being left could still save its own section.
  if (StageManager* left = StageManager::Instance()) left->Lose();
  root.SetCurrentStage(stage);
  root.SetCurrentSection(section);
  root.LoadStage(false, false);
  co_await NextLoad();
  co_await Until{[] { return !StageManager::Instance()->Boss.empty(); }};
}

Routine StagePlay::EnterSection(int section) {
  co_await Until{[section] { return StageManager::Instance()->CurrentSectionIndex >= section; }};
}

Routine StagePlay::BossFight() {
  co_await Until{[] { return Root::Instance()->HUD->StageUI->StageTimerObj->IsShown(); }};
}

Routine StagePlay::NextLoad() {
  const Ref<StageManager> left = StageManager::Instance();
  co_await Until{[&left] { return !left && BootedGame::IsIn("Stage"); }};
}

void StagePlay::KillBosses() {
  for (const Ref<Player>& boss : std::vector(StageManager::Instance()->CurrentSection()->Boss)) boss->KillSelf();
}

Player& StagePlay::Hero() {
  return *StageManager::Instance()->Hero;
}

}  // namespace kestrune
