// Auto combat switches itself on again after a second. It stays off only while the player steers or a place loads,
// in the arena, during a guide outside the tutorial section, and in a dungeon until its first level is won.
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"
#include "game/hud/HudWidgets.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"

namespace kestrune {

namespace {

constexpr int AutoCombatBackText = 94000;
constexpr float SecondsUntilAuto = 1;

bool LeavesThePlayerInControl(const Root& root, const StageManager& stage) {
  if (root.JoyStick->IsControlJoyStick() || root.IsLoadingStage || stage.IsPVP) return true;
  if (root.IsOnTutorial && !stage.IsTutorialSection()) return true;
  return stage.IsDungeon && root.UserData->DungeonLevel.at(root.DungeonIdx) <= 1;
}

}  // namespace

void HUD::CheckAutoCombat() {
  const StageManager* stage = AutoCombat ? nullptr : StageManager::Instance();
  if (!stage || LeavesThePlayerInControl(*Root::Instance(), *stage)) {
    autoCombatWaitTime = 0;
    return;
  }
  autoCombatWaitTime += Time::Delta();
  if (autoCombatWaitTime <= SecondsUntilAuto) return;
  autoCombatWaitTime = 0;
  AutoCombatButton->OnClick();
  if (AutoCombat && stage->IsNormalStage()) ActivateAutoCombatWarning(LocalizedText(AutoCombatBackText));
}

void HUD::ToggleAutoCombat() {
  if (AutoButtonLock->IsShown()) return;
  AutoCombat = !AutoCombat;
  // Automatic skills follow auto combat. On the way to the first fight they start switched off, and are its opposite.
  const Root& root = *Root::Instance();
  IsAutoSkill = root.IsOnTutorial && root.UserData->Tutorial == Tutorial::Start ? !IsAutoSkill : AutoCombat;
  SetAutoCombatAnim();
  if (const StageManager* stage = StageManager::Instance(); !AutoCombat && stage && stage->Hero)
    stage->Hero->StopNavMesh();
}

void HUD::SetAutoCombatAnim() {
  KeepLooping(*AutoCombatButton->object->GetInChildren<Skeleton>(), AutoCombat ? "on" : "off");
}

void HUD::ActivateAutoCombatWarning(std::string_view str) {
  AutoCombatWarningText->SetText(str);
  ShowWarning(AutoCombatWarning, sec);
}

}  // namespace kestrune
