// What the main screen shows in a normal stage, in a dungeon and in the arena.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/HudWidgets.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/RuneCards.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/Quest.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr float StageBossBarY = 305, DungeonBossBarY = 450, TimerBelowBossBar = 35, ArenaTimerY = 233;

// The rows that all three layouts have.
void ArrangeBars(HUD& hud, bool normalStage) {
  SetAnchoredY(*hud.TopUI, -125);
  SetAnchoredY(*hud.BottomUI, 145);
  hud.FarmingItemBtn->object->SetShown(normalStage);
  hud.TransparentGeneralUI(!normalStage);
  if (!normalStage) hud.NavigatorHand->DeactivateHand();
  SetAnchoredY(*hud.SkillUI, normalStage ? 174 : 100);
  Rect::Of(*hud.DragonSkillButton->object).SetAnchoredPosition({0, normalStage ? 200.f : 158.f});
  hud.StageUI->StageInfoObj->SetShown(normalStage);
  hud.Quest->object->SetShown(normalStage);
  hud.VillageExitBtn->Hide();
  WidgetGroup& top = *hud.TopUIGroup->Get<WidgetGroup>();
  top.Opacity = hud.TopUI->Get<Image>()->Color.a = normalStage ? 1 : 0;
  top.Interactable = normalStage;
}

void MoveBossBar(StageUI& overlay, float y) {
  Rect::Of(*overlay.BossHealthUI).SetAnchoredPosition({0, y});
  SetAnchoredY(*overlay.StageTimerObj, y - TimerBelowBossBar);
}

void ShowRuneRows(StageUI& overlay, bool show) {
  for (const Ref<Object>& row : {overlay.StageRuneUI, overlay.EnemyTeamRuneUI, overlay.MyTeamRuneUI})
    row->SetShown(show);
}

}  // namespace

void HUD::SetGameUIPlayMod() {
  ArrangeBars(*this, true);
  AutoButtonLock->Hide();
  auto& overlay = *StageUI;
  overlay.ResetStageUI();
  overlay.DeactivateBossIntro();
  overlay.DeactivateBossTip();
  for (const Ref<Object>& ofOtherModes : std::initializer_list<Ref<Object>>{
           overlay.DungeonBtn->object, overlay.DungeonAccelBtn->object, overlay.PVPUI,
           overlay.MyGuildDungeonScore->object, overlay.GuildDungeonRank, overlay.DragonLaserGaugeObj,
           overlay.AncientDragonGaugeObj, overlay.GoldEarningObj, overlay.TowerFloor})
    ofOtherModes->Hide();
  SetAnchoredY(*overlay.StageInfoObj, 330);
  MoveBossBar(overlay, StageBossBarY);
  CloseRuneCards();
  ShowRuneRows(overlay, false);
}

void HUD::SetGameUIDungeonMod() {
  ArrangeBars(*this, false);
  StageUI->DungeonBtn->object->Show();
  StageUI->PVPUI->Hide();
  MoveBossBar(*StageUI, DungeonBossBarY);
}

void HUD::SetGameUIPVPMod() {
  ArrangeBars(*this, false);
  StageUI->DungeonBtn->object->Hide();
  StageUI->PVPUI->Show();
  Root::Instance()->SetTimeScale(1);
  SetAnchoredY(*StageUI->StageTimerObj, ArenaTimerY);
  ShowRuneRows(*StageUI, true);
}

void HUD::ActivateStageContent(bool shouldActivate) {
  AllContent->Show();
  TransparentGameUI(false);
  StageContent->SetShown(shouldActivate);
}

void HUD::ActivateAllUI(bool shouldActivate) {
  CheatTransparentGameUI(!shouldActivate);
  StageUI->object->SetShown(shouldActivate);
}

void HUD::TransparentGameUI(bool isTransparent) {
  // The lumberyard and the world boss have their own buttons where the top bar lies.
  SetVisible(*TopUI->Get<WidgetGroup>(), !isTransparent);
  SetVisible(*BottomUI->Get<WidgetGroup>(), !isTransparent);
}

void HUD::TransparentGeneralUI(bool isTransparent) {
  SetVisible(*GeneralUI, !isTransparent);
  SetVisible(*TopUI->Get<WidgetGroup>(), !isTransparent);
}

void HUD::TransparentEquipmentUI(bool isTransparent) {
  SetVisible(*EquipmentUI, !isTransparent);
}

void HUD::TransParentStageUI(bool isTransparent) {
  SetVisible(*StageUI->Get<WidgetGroup>(), !isTransparent);
}

void HUD::CheatTransparentGameUI(bool isTransparent) {
  TopUI->Get<WidgetGroup>()->Opacity = BottomUI->Get<WidgetGroup>()->Opacity = isTransparent ? 0 : 1;
}

}  // namespace kestrune
