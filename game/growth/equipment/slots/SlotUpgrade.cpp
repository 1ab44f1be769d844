/*
 * Runs the slot popup's paid level-up and its result panel. DoLevelUp settles and saves the
 * attempt at once, then starts a routine that plays the animation and reveals the outcome. Until
 * then the news waits in announce, which also blocks a second attempt. After the outcome the
 * routine either presses the button for another attempt or unlocks the panel for closing.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/slots/SlotInfoPopup.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/net/UserInfo.h"
#include "game/social/chat/ChatManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

constexpr int SuccessText = 15501, FailureText = 15502, FirstAnnouncementText = 72003;
constexpr float RepeatSeconds = 2;

void Pulse(Ref<Label> label) {
  // A pulse that is still running is dropped, so two do not fight over the scale.
  Tween::KillOn(label);
  label->object->SetLocalScale(1.6f);
  Tween::Scale(label, 1, 0.3f).Ease(Ease::OutBack).RealTime();
}

}  // namespace

void SlotInfoPopup::BindResultPanel() {
  LevelUpBtn->OnClick.Add(this, &SlotInfoPopup::DoLevelUp);
  UpgradeAgainBtn->OnClick.Add(this, &SlotInfoPopup::DoLevelUp);
  UpgradeCloseBtn->OnClick.Add(this, [this] {
    if (UpgradeCloseBtn->Interactable) UpgradeAni->Hide();
  });
  EquipSlotUpToggle->OnChange.Add(this, [](bool on) { RepeatSlotUpgrade.Set(on); });
  DisableCompleteBtn->OnClick.Add(this, [this] {
    // A routine waiting to repeat checks the toggle again after its pause, so switching it off
    // here ends the series.
    EquipSlotUpToggle->SetOn(false);
    DisableCompleteBtn->object->Hide();
  });
}

void SlotInfoPopup::OnHide() {
  SubPopup::OnHide();
  // An attempt whose animation is cut short by hiding is still announced.
  announce.Run();
}

bool SlotInfoPopup::IsCompleteUpgrade() const {
  return EquipSlotUpToggle->IsOn() && growth.IsAffordable(Root::Instance()->UserData->EquipmentDia);
}

void SlotInfoPopup::DoLevelUp() {
  const Root& root = *Root::Instance();
  if (announce) return;
  if (!growth.CanLevelUp()) return Toast(Localized(Texts::OpensAtStage, growth.Info().UnlockStage + 1));
  // This check and the next together give the IsAffordable that Attempt requires.
  if (root.UserData->EquipmentDia < GetLevelUpDia()) return ShowItemInfo(Item::EquipmentDia);
  if (growth.Data().IsMaxLevel()) return root.HUD->ActivateMessage(Localized(Texts::HighestLevel), 0, false, 0.1f);

  const StatChange change;
  const bool isSuccess = growth.Attempt();
  // Runs after the attempt, so the level read inside is the new one. The chat text depends on the
  // slot: slot 3 uses 72006.
  announce = Action(this, [this, change, isSuccess] {
    ShowLevel();
    RefreshSlot();
    if (!isSuccess) return;
    change.Announce();
    const Root& root = *Root::Instance();
    if (const int level = growth.Data().LV; level >= root.RemoteData->BraodCastSlotLevel)
      root.ChatManager->SendBroadCastMessage(FirstAnnouncementText + idx, root.UserInfo->Nickname, -1, level);
  });
  // An earlier routine may still be in its pause; two at once would both drive the panel.
  StopRoutine(upgradeRoutine);
  upgradeRoutine = StartRoutine(ActivateUpgradeEffect(isSuccess));
}

Routine SlotInfoPopup::ActivateUpgradeEffect(bool isSuccess) {
  // The save already holds the new level. After a rise to 8 the panel starts at 7; after a failure
  // at 8 it stays at 8.
  StartUpgradeEffect(growth.Data().LV - isSuccess);
  // These follow the "hit" animation that StartUpgradeEffect has set.
  CharAnim->Queue(isSuccess ? "success" : "failure");
  CharAnim->Queue("idle", true);
  const std::string effect = std::string(isSuccess ? "success" : "fail") + (idx == 0 ? "_weapon" : "");
  co_await UpgradeEffect->Set(effect).OnEvent(this, [] { SFXManager::Instance()->PlaySFX("EquipmentSound", 1, true); });

  ShowOutcome(isSuccess);
  announce.Run();
  if (IsCompleteUpgrade()) {
    DisableCompleteBtn->object->Show();
    co_await RealSeconds{RepeatSeconds};
    // Asked again, since the toggle or the balance may have changed during the pause.
    if (IsCompleteUpgrade()) {
      // The press below leads to DoLevelUp, which stops upgradeRoutine. Clearing the handle keeps
      // it from stopping this routine while it is still running.
      upgradeRoutine = {};
      UpgradeAgainBtn->Press();
      co_return;
    }
  }
  SetFinished(true);
}

void SlotInfoPopup::StartUpgradeEffect(int shownLevel) {
  UpgradeAni->Show();
  SetFinished(false);
  for (const Ref<Skeleton>& figure : {UpgradeEffect, CharAnim}) {
    figure->Clear();
    figure->ToRest();
  }
  CharAnim->Set("hit");
  // Removes the tint that an earlier success left on the level.
  UpgradeLevel->Color = {};
  SetLevelText(*UpgradeLevel, shownLevel);
  UpgradeResult->object->Hide();
  UpgradeStat->Hide();
}

void SlotInfoPopup::ShowOutcome(bool isSuccess) {
  UpgradeResult->object->Show();
  UpgradeResult->Color = isSuccess ? SuccessColor : FailColor;
  UpgradeResult->SetText(LocalizedText(isSuccess ? SuccessText : FailureText));
  Pulse(UpgradeResult);
  if (!isSuccess) return;
  const int level = growth.Data().LV;
  SetLevelText(*UpgradeLevel, level);
  UpgradeLevel->Color = UpgradeColor;
  Pulse(UpgradeLevel);
  // Percentages have decimals, because a level may add less than one percent.
  const std::string_view format = growth.Info().StatType <= StatType::DEF ? "{0:N0}" : "{0:0.##}";
  // With a SlotStatMOD of 2, reaching level 5 shows 6 and then 8.
  UpgradePrevStat->SetText(StatText(growth.BonusAt(level - 1), format));
  UpgradeCurrStat->SetText(StatText(growth.BonusAt(level), format));
  UpgradeStat->Show();
}

void SlotInfoPopup::SetFinished(bool isFinished) {
  // Hidden in both states; the routine shows it just for the pause before a repeat.
  DisableCompleteBtn->object->Hide();
  UpgradeCloseBtn->Interactable = isFinished;
  NoticeClose->SetShown(isFinished);
  UpgradeAgainBtn->object->SetShown(isFinished);
}

}  // namespace kestrune
