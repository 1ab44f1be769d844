#include "game/app/places/Steps.h"

#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/places/UIFader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/ui/Messages.h"

namespace kestrune::Steps {

namespace {
constexpr float JoyStickHeight = -150, MusicPower = 0.8f;
}  // namespace

PlaceStep Run(std::string_view name, Action action) {
  return {name, [action](Root&) mutable { action.Run(); }};
}

const PlaceStep NewPlace{"NewPlace", [](Root& root) {
                           root.SetTimeScale(1);
                           HUD& hud = *root.HUD;
                           hud.AutoCombat = hud.IsAutoSkill = true;
                           hud.SetAutoCombatAnim();
                           // Arena, tower and guild dungeon raise the number.
                           hud.UpdateCombatPower();
                           hud.StageUI->DeactivateResultUI();
                           // Hidden, or its countdown would load the tower's next floor.
                           hud.TowerFloorResult->object->Hide();
                         }};

const PlaceStep SetLoading{"SetLoading", [](Root& root) { root.IsLoadingStage = true; }};
const PlaceStep ClearLoading{"ClearLoading", [](Root& root) { root.IsLoadingStage = false; }};
const PlaceStep DisableInput{"DisableInput", [](Root& root) { root.EventSystem.SetEnabled(false); }};
const PlaceStep EnableInput{"EnableInput", [](Root& root) { root.EventSystem.SetEnabled(true); }};
const PlaceStep RunActiveAction{"RunActiveAction", [](Root& root) { root.OnSceneStageActiveAction.Run(); }};
const PlaceStep LeaveVillage{"LeaveVillage", [](Root& root) { root.MoveStageFromVillage = false; }};
const PlaceStep EndDelays{"EndDelays", [](Root& root) { PlaceChanger::Of(root).StopAllRoutines(); }};

bool RefuseWhileLoading(Root& root) {
  if (root.IsLoadingStage) Toast(Texts::OneMoment);
  return root.IsLoadingStage;
}

PlaceStep Location(const char* name) {
  return {"Location", [name](Root& root) { root.LoadingLocation = name; }};
}

PlaceStep Panel(const char* sprite, int caption, bool loadGuild) {
  return {"Panel",
          [=](Root& root) { root.UIFader->SetFadingImage(sprite, caption ? Localized(caption) : "", loadGuild); }};
}

PlaceStep Uncover(PlaceSteps arrived, PlaceChange::Veil veil) {
  return {"Uncover", [=](Root& root) { PlaceChanger::Of(root).Uncover(veil, arrived); }};
}

PlaceStep Music(const char* clip) {
  return {clip, [clip](Root& root) { root.SFXManager->PlayBGM(clip, true, MusicPower); }};
}

const PlaceStep RemoveStageVeil{"RemoveStageVeil", [](Root& root) { root.UIFader->ResetStageFading(); }};
const PlaceStep StopMusic{"StopMusic", [](Root& root) { root.SFXManager->StopBGM(); }};
const PlaceStep RestoreColor{"RestoreColor", [](Root& root) { root.ResetVolumeColor(); }};
const PlaceStep ZoomOut{"ZoomOut", [](Root& root) { root.CamController->ZoomOut(); }};
const PlaceStep ResetCamera{"ResetCamera", [](Root& root) {
                              root.CamController->SetDefaultOrthoSize();
                              root.CamController->ResetPriority();
                            }};

const PlaceStep HideJoyStick{"HideJoyStick", [](Root& root) {
                               root.JoyStickCanvas->Hide();
                               root.JoyStick->Init(JoyStickHeight);
                               root.JoyStick->DisableJoyStickImage();
                             }};
const PlaceStep UnlockJoyStick{"UnlockJoyStick", [](Root& root) {
                                 root.JoyStick->Locked = false;
                                 root.JoyStick->EnableJoyStickImage();
                                 root.JoyStick->Init(JoyStickHeight);
                               }};
const PlaceStep HideGuildProfile{"HideGuildProfile", [](Root& root) { root.HUD->DeactivateGuildProfile(); }};
const PlaceStep HideBossUI{"HideBossUI", [](Root& root) {
                             StageUI& overlay = *root.HUD->StageUI;
                             overlay.DeactivateBossIntro();
                             overlay.DeactivateBossHealthUI();
                             overlay.DieMessage->Hide();
                           }};
const PlaceStep HideBossTip{"HideBossTip", [](Root& root) { root.HUD->StageUI->DeactivateBossTip(); }};
const PlaceStep HideTotems{"HideTotems", [](Root& root) { root.HUD->StageUI->DeactivateAllTotemIndicator(); }};
const PlaceStep PlayMode{"PlayMode", [](Root& root) { root.HUD->SetGameUIPlayMod(); }};
const PlaceStep ShowStageContent{"ShowStageContent", [](Root& root) { root.HUD->ActivateStageContent(true); }};
const PlaceStep HideStageContent{"HideStageContent", [](Root& root) { root.HUD->StageContent->Hide(); }};

PlaceStep SkillUI(bool show) {
  return {show ? "ShowSkills" : "HideSkills", [show](Root& root) { root.HUD->SkillUI->SetShown(show); }};
}
PlaceStep EquipmentUI(bool show) {
  return {show ? "ShowEquipment" : "HideEquipment", [show](Root& root) { root.HUD->TransparentEquipmentUI(!show); }};
}
PlaceStep GameUI(bool show) {
  return {show ? "ShowGameUI" : "HideGameUI", [show](Root& root) { root.HUD->TransparentGameUI(!show); }};
}

const PlaceStep EmptyPools{"EmptyPools", [](Root& root) {
                             root.HUD->RestoreUIEffectToPool();
                             PoolManager::Instance()->ClearAllPool();
                           }};

}  // namespace kestrune::Steps
