#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touches.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/data/Grades.h"
#include "game/gacha/GachaItem.h"
#include "game/gacha/GachaNewItem.h"
#include "game/gacha/GachaNoticePopup.h"
#include "game/gacha/GachaPopup.h"
#include "game/gacha/SummonAftermath.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonOrder.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

// In real time.
constexpr float CardSeconds = 0.03f, PanelEntranceSeconds = 0.2f;
// In game time.
constexpr float SkippedPanelSeconds = 1, RepeatSeconds = 0.6f, SkippedRepeatSeconds = 0.8f;

}  // namespace

void GachaPopup::AnimateItemList(int prevLevel, int prevExp, bool directAnim) {
  if (IsTutorialCoworkerTicket) Root::Instance()->TutorialUI->DeactivateAllButtons();
  animRoutine = StartRoutine(RevealRoutine({prevLevel, prevExp}, directAnim));
}

Routine GachaPopup::RevealRoutine(SummonProgress progress, bool directAnim) {
  GachaNewItem->DeactivateAnim();
  // The stop button stays while cards appear: without it, a tap that comes a moment late would buy what lies below.
  DisableBuyCompleteBtn->object->Hide();
  DisableBuyCompleteBtn->object->SetShown(isBuyCompletely);
  ShowLevel(progress);
  co_await (directAnim ? RevealAtOnce(progress) : RevealOneByOne(progress));
  co_await WaitForPanel();

  if (std::exchange(IsTutorialSkillTicket, false))
    GuideAfterSummon(CardKind::Skill);
  else if (std::exchange(IsTutorialCoworkerTicket, false))
    GuideAfterSummon(CardKind::Coworker);
  else if (std::exchange(IsTutorialRelicTicket, false))
    GuideAfterSummon(CardKind::Relic);
  if (isBuyCompletely) co_await RepeatRoutine();
}

Routine GachaPopup::RevealAtOnce(SummonProgress progress) {
  for (const Ref<GachaItem>& cell : itemList) {
    cell->ActivateFx();
    TakeExpStep(progress);
  }
  ShowExpStep(progress);

  for (const Ref<GachaItem>& cell : std::vector(itemList)) {
    if (!cell->IsNew) continue;
    co_await WaitForPanel();
    Present(*cell);
    GachaNewItem->ActivateButton();
    co_await Seconds{SkippedPanelSeconds};
    if (GachaNewItem->object->IsShown()) GachaNewItem->Button->Press();
  }
}

Routine GachaPopup::RevealOneByOne(SummonProgress progress) {
  for (const Ref<GachaItem>& cell : std::vector(itemList)) {
    co_await WaitForPanel();
    cell->ActivateFx();
    if (cell->IsNew) {
      Present(*cell);
      co_await RealSeconds{PanelEntranceSeconds};
      GachaNewItem->ActivateButton();
    } else {
      SFXManager::Instance()->PlaySFX("GachaNormal", 1, true);
      co_await RealSeconds{CardSeconds};
    }
    TakeExpStep(progress);
    ShowExpStep(progress);
  }
}

Routine GachaPopup::WaitForPanel() {
  while (GachaNewItem->object->IsShown()) {
    // The guide's lock runs out by itself, but the player may look at a card for as long as they like.
    if (IsTutorialCoworkerTicket) Root::Instance()->TutorialUI->DeactivateAllButtons();
    co_await NextFrame{};
  }
}

void GachaPopup::Present(const GachaItem& cell) {
  const std::string_view name = LocalizedText(cell.NameKey);
  if (categoryIdx == SummonCategory::Coworker)
    GachaNewItem->ActivateCoworker(name, cell.CharacterKey);
  else
    GachaNewItem->Activate(name, GradeBox(cell.Grade()), cell.ItemIcon->Sprite);
  GachaNewItem->ActivateExpFx(Shown().Cards, cell.CardID);
  SFXManager::Instance()->PlaySFX("GachaRare", 1, true);
  GachaNewItem->ActivateAnim();
}

void GachaPopup::ShowLevel(SummonProgress progress) {
  SetLevelText(*GachaLevel, progress.Level);
  Shown().ShowExp(progress, *GachaLevelExp, *LevelGauge, "MAX");
}

void GachaPopup::TakeExpStep(SummonProgress& progress) {
  const int level = progress.Level;
  progress = Shown().Advanced(progress, 1);
  if (progress.Level > level) ActivateLevelUpFx();
}

void GachaPopup::ShowExpStep(SummonProgress progress) {
  ShowLevel(progress);
  if (!Shown().ExpNeeded(progress.Level)) return;
  expPunch.Kill();
  GachaLevelExp->object->SetLocalScale(1);
  expPunch = Tween::PunchScale(GachaLevelExp, {0.8f, 0.8f, 0.8f}, 0.025f).RealTime();
}

void GachaPopup::ActivateLevelUpFx() {
  LevelUpFx->object->Show();
  LevelUpFx->Set("animation");
}

Routine GachaPopup::RepeatRoutine() {
  DisableBuyCompleteBtn->object->Show();
  co_await Seconds{isSkipAnim ? SkippedRepeatSeconds : RepeatSeconds};
  if (!isBuyCompletely) co_return;
  const auto batch = std::ranges::lower_bound(BatchPrices, std::ssize(itemList));
  if (batch != BatchPrices.end())
    ApplyBuyCompletely(*batch, Shown().Tickets(), *SummonButtons.at(batch - BatchPrices.begin()));
}

void GachaPopup::ApplyBuyCompletely(int price, int ticketValue, Button& button) {
  if (!SummonPrice(ticketValue, price, RubyPerTicket).HasRubies()) return;
  button.Press();
  // The confirmation may have opened just now, under a finger that is still tapping cards away.
  Touches::AwaitReading(contentUI->GachaNoticePopup->object);
}

}  // namespace kestrune
