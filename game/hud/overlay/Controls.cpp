// The buttons that leave a battle, repeat a lost stage, and change speed and zoom.
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

constexpr float Speeds[] = {1, 1.5f, 2};

bool IsMode(int mode) {
  return mode >= 1 && mode <= 3;
}

int NextMode(int mode) {
  return mode == 1 || mode == 2 ? mode + 1 : 1;
}

void ShowSpeed(Image& icon, int mode) {
  if (IsMode(mode)) icon.Sprite = Sprite::Find("ui_pvp_x" + std::to_string(mode));
}

void ApplySpeed(int mode) {
  if (IsMode(mode)) Root::Instance()->SetTimeScale(Speeds[mode - 1]);
}

void StopBattle(StageUI& overlay) {
  overlay.StopStageTimer();
  overlay.StopAllRoutines();
  if (StageManager* stage = StageManager::Instance()) stage->StopActivatedCoroutines();
}

ContentUI& ReturnToLobby() {
  ContentUI::Instance().CloseAllContent();
  return ShownContentUI();
}

void LeaveDungeon(Root& root, StageUI& overlay) {
  overlay.DeactivateBossHealthUI();
  root.LoadStage(false, false);
  StopBattle(overlay);
  root.OnSceneStageActiveAction = [] { ReturnToLobby().ActivateDungeon({}, true); };
}

void LeaveGuildFight(Root& root, StageUI& overlay) {
  overlay.DeactivateBossHealthUI();
  root.LoadVillage(true);
  overlay.StopStageTimer();
  root.OnSceneStageActiveAction = [] { ContentUI::Instance().CloseAllContent(); };
}

void LeaveTower(Root& root, StageUI& overlay) {
  overlay.DeactivateBossHealthUI();
  root.LoadStage(false, false);
  StopBattle(overlay);
  root.OnSceneStageActiveAction = [] { ReturnToLobby().ActivateTowerPopup(); };
}

void LeaveArena(Root& root, StageUI& overlay) {
  root.LoadStageFromPVP();
  StopBattle(overlay);
}

// A decided fight in the arena or for the guild is about to pay and leave by itself.
bool MayLeave(const StageManager& stage) {
  if (Root::Instance()->IsLoadingStage) return false;
  return stage.IsDungeon || stage.IsTower || stage.Result == StageManager::Outcome::Open;
}

// The battle may end by itself while the question stands; then there is nothing left to leave.
void AskToLeave(StageManager& stage, void (*leave)(Root&, StageUI&), int question = Texts::LeaveFight) {
  if (!MayLeave(stage)) return;
  const Action goAway(&stage, [&stage, leave] {
    if (!MayLeave(stage)) return;
    // The battle goes on behind the veil; nothing is won, paid or shown there any more.
    stage.Lose();
    Root& root = *Root::Instance();
    leave(root, *root.HUD->StageUI);
  });
  Confirm(Localized(question), goAway, [fight = Ref<StageManager>(&stage)] { return fight && MayLeave(*fight); });
}

void PressLeave() {
  StageManager* stage = StageManager::Instance();
  if (!stage) return;
  if (stage->IsDungeon) return AskToLeave(*stage, LeaveDungeon);
  if (stage->IsGuildDungeon || stage->IsGuildBoss) return AskToLeave(*stage, LeaveGuildFight, Texts::Forfeit);
  if (stage->IsTower) AskToLeave(*stage, LeaveTower);
}

void PressDungeonSpeed(StageUI& overlay) {
  if (IsOpen(Root::Instance()->HUD->TowerFloorResult) || IsOpen(overlay.Clear) || IsOpen(overlay.GuildDungeonClear) ||
      Time::Scale() == 0)
    return;
  const int mode = overlay.DungeonTimeScale = NextMode(overlay.DungeonTimeScale);
  const StageManager* stage = StageManager::Instance();
  if (!stage || !(stage->IsTower || stage->IsDungeon)) return;
  (stage->IsTower ? BattleSettings::TowerTimeScale : BattleSettings::DungeonTimeScale).Set(mode);
  overlay.SetTimeScaleForDungeon(mode);
}

}  // namespace

void StageUI::BindButtons() {
  DungeonBtn->OnClick.Add(this, PressLeave);
  PVPExitBtn->OnClick.Add(this, [] {
    if (StageManager* stage = StageManager::Instance(); stage && stage->IsPVP)
      AskToLeave(*stage, LeaveArena, Texts::Forfeit);
  });
  ChallengeStageBtn->Get<Button>()->OnClick.Add(this, &StageUI::LoadChallengeStage);
  DungeonAccelBtn->OnClick.Add(this, [this] { PressDungeonSpeed(*this); });
  PVPAccelBtn->OnClick.Add(this, [this] {
    if (IsOpen(Win) || IsOpen(Lose)) return;
    BattleSettings::PVPTimeScale.Set(PVPTimeScale = NextMode(PVPTimeScale));
    SetTimeScaleForPVP(PVPTimeScale);
  });
  PVPCamBtn->OnClick.Add(this, [this] {
    if (IsOpen(Win) || IsOpen(Lose)) return;
    BattleSettings::PVPCamMod.Set(PVPCamMod = NextMode(PVPCamMod));
    SetCamModForPVP(PVPCamMod);
  });
}

void StageUI::SetTimeScaleForPVP(int pvpTimeScale) {
  ShowSpeed(*PVPAccelMode, pvpTimeScale);
  ApplySpeed(pvpTimeScale);
}

void StageUI::SetTimeScaleForDungeon(int timeScale) {
  ApplySpeed(timeScale);
  UpdateDungeonTimeScaleMode(timeScale);
}

void StageUI::UpdateDungeonTimeScaleMode(int timeScale) {
  ShowSpeed(*DungeonAccelMode, timeScale);
}

void StageUI::SetCamModForPVP(int pvpCamMode) {
  if (IsMode(pvpCamMode)) PVPCamModImg->Sprite = Sprite::Find("icon_camera_" + std::to_string(pvpCamMode));
  Root::Instance()->CamController->SetOrthoMod(pvpCamMode);
}

void StageUI::LoadChallengeStage() {
  constexpr auto Topic = UserData::DataType::UserInfo;
  Root& root = *Root::Instance();
  if (root.IsLoadingStage || root.IsLoadingChallengeStage) return;
  root.IsLoadingChallengeStage = true;
  ChallengeStageBtn->Hide();
  UserData& user = *root.UserData;
  SaveManager::SetValue(user.IsChallenging, false, Topic);
  if (user.IsRotatingStage) {
    SaveManager::SetValue(user.IsRotatingStage, false, Topic);
    SaveManager::SetValue(user.RotateStage, 0, Topic);
  }
  root.SetCurrentSection(user.ChallengingStage);
  root.LoadStage(false, false);
}

}  // namespace kestrune
