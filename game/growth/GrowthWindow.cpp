#include "game/growth/GrowthWindow.h"

#include "engine/base/TextFormat.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/StageNumber.h"
#include "game/hud/notices/NewContents.h"
#include "game/rules/Opening.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/TabRow.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GrowthWindow);

void GrowthWindow::BindButtons() {
  for (int tab = 0; tab < int(CategoryBtns.size()); ++tab)
    CategoryBtns[tab]->OnClick.Add(this, [this, tab] { OnTabPressed(tab); });
  CharacterStatBtn->OnClick.Add(this, [this] { contentUI->ActivateHeroStat(); });
  Root::Instance()->OnOpenContent.Add(this, &GrowthWindow::CheckUnlock);
}

void GrowthWindow::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

void GrowthWindow::CombatPowerAnim(std::int64_t currPower, std::int64_t totalPower) {
  StopRoutine(combatPowerCorou);
  combatPowerCorou = StartRoutine(CombatPowerTextAnim(currPower, totalPower));
}

Routine GrowthWindow::CombatPowerTextAnim(std::int64_t currPower, std::int64_t totalPower) {
  Tween::Scale(CombatPower, 1.1f, 0.05f).RealTime();
  while (currPower < totalPower) {
    const std::int64_t gap = totalPower - currPower;
    std::int64_t step = 10;
    while (step <= gap / 10) step *= 10;
    currPower += step;
    CombatPower->SetText(FormatText("{0:N0}", currPower));
    co_await NextFrame{};
  }
  UpdateCombatPower();
  co_await RealSeconds{0.2f};
  Tween::Scale(CombatPower, 1, 0.05f).RealTime();
}

void GrowthWindow::OnHide() {
  Tween::KillOn(CombatPower);
  CombatPower->object->SetLocalScale(1);
}

void GrowthWindow::CheckUnlock() {
  for (int cover = 0; cover < int(UnlockBtns.size()); ++cover) UnlockBtns[cover]->SetShown(!IsUnlocked(cover + 1));
  ShareRowByText(CategoryBtns);
}

void GrowthWindow::ResetBtns() {
  for (const auto& button : CategoryBtns) SetButtonSprite(*button, "ui_popup_btn_tap_unselect");
}

void GrowthWindow::MarkTab(int tab) {
  SFXManager::Instance()->PlaySFX("Popup", 1.5f, true);
  ResetBtns();
  SetButtonSprite(*CategoryBtns.at(tab), "ui_popup_btn_tap_select");
}

void GrowthWindow::SetUnlockStage(int tab, Tutorial tutorial) {
  UnlockText.at(tab - 1)->SetText(StageNumber(GetTutorialStage(tutorial)));
}

bool GrowthWindow::HasReached(Tutorial tutorial) {
  return Root::Instance()->UserData->Tutorial >= tutorial;
}

bool GrowthWindow::ShowNewOnce(std::string_view content, Object& newDot, Object& notice) {
  const bool isNew = MarkVisited(content);
  notice.Hide();
  newDot.SetShown(isNew);
  return isNew;
}

}  // namespace kestrune
