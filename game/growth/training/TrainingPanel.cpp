/*
 * Runs a training in which three stats are raised with a currency up to the level's cap, after
 * which a timed wait leads to the next level. Raise pays, saves, starts the wait when the last
 * stat reaches its cap, and redraws. The time event finishes the wait, even while the panel is
 * hidden. The level on display is kept apart from the saved one, so that earlier levels can be
 * looked at, and the kind supplies the currency, the saved topic and the animations.
 */
#include "game/growth/training/TrainingPanel.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/growth/StatChange.h"
#include "game/growth/training/TrainingRow.h"
#include "game/hud/HUD.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ButtonHoldHandler.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(TrainingPanel);

namespace {

constexpr int NotReachedText = 100032, TitleText = 100056, WaitingText = 100057;
constexpr int Steps[] = {1, 5, 10};

}  // namespace

void TrainingPanel::Open() {
  binder.BindUIEventListener();
  TrainingLevelUpFx->object->Hide();
  TrainingGaugeFx->object->Hide();
  for (const auto& row : Items) row->Effect->object->Hide();
  // Catches up on a wait that ended before the opening, so that the step chosen below shows the
  // new level.
  CheckUpgradeTrainingLevel();
  UpdateAdButton();
  LevelUpStepBtn.at(0)->Press();
}

void TrainingPanel::BindUIEventListener() {
  Root& root = *Root::Instance();
  PrevStepBtn->OnClick.Add(this, [this] { ShowLevel(std::max(currTrainingLevel - 1, 1)); });
  // Browsing stops at the saved level, and at 1 in the other direction.
  NextStepBtn->OnClick.Add(this, [this] { ShowLevel(std::min(currTrainingLevel + 1, CurrentLevel())); });
  NextStepLocked->OnClick.Add(this, [] { Toast(NotReachedText); });
  for (int i = 0; i < int(std::size(Steps)); ++i) LevelUpStepBtn.at(i)->OnClick.Add(this, [this, i] { SelectStep(i); });
  for (int i = 0; i < StatCount; ++i) {
    Items.at(i)->Initialize(i, *this);
    Items[i]->LevelUpBtn->OnClick.Add(this, [this, i] { Raise(i); });
    // The end of a hold announces its raises together.
    Items[i]->LevelUpBtn->Get<ButtonHoldHandler>()->OnEndHoldAction = [this] { AnnounceRaises(); };
  }
  AccelerateTrainingBtn->OnClick.Add(this, [this] { Wait().OfferTickets(kind.contents); });
  AdAccelerateBtn->OnClick.Add(this, [this] {
    Wait().OfferAd({this, [this] {
                      UpdateWait();
                      UpdateAdButton();
                    }});
  });
  root.TimeManager->OnChangeTime.Add(this, &TrainingPanel::CheckUpgradeTrainingLevel);
  root.TimeManager->OnChangeDay.Add(this, &TrainingPanel::UpdateAdButton);
  root.OnChangeAccelerateTicket.Add(this, &TrainingPanel::CheckAccelerateNotice);
  (root.*kind.onChange).Add(this, [this](int balance) {
    // The balance can change while the panel is hidden; its dots are then left alone.
    if (!object->IsShownInTree()) return;
    for (const auto& row : Items) row->CheckDot(balance);
  });
}

int TrainingPanel::Balance() const {
  return ToInt(Root::Instance()->UserData->GetAsset(kind.currency));
}

int TrainingPanel::PointsToRaise(int idx) const {
  // The step is cut at the cap. With a cap of 100, 97 points and a step of 5, 3 points remain; at
  // the cap the result is 0.
  return std::clamp(RowOf(CurrentLevel()).MaxLevel - Points(idx), 0, levelUpStep);
}

std::int64_t TrainingPanel::GetUpgradePrice(int idx) const {
  const Row row = RowOf(CurrentLevel());
  // The points of one step share the price that holds before the step. With a base of 10, a
  // modifier of 2 and 97 points, 3 points cost 3 * (10 + 2 * 97) = 612.
  return PointsToRaise(idx) * (row.BasePrice + std::int64_t(row.PriceMod) * Points(idx));
}

bool TrainingPanel::IsMaxTrained() const {
  const int cap = RowOf(CurrentLevel()).MaxLevel;
  return std::ranges::all_of(Saved().points, [cap](int points) { return points >= cap; });
}

void TrainingPanel::SelectStep(int button) {
  // Set before the redraw, because the price and the number of points depend on it.
  levelUpStep = Steps[button];
  Selected->SetAnchoredPosition(LevelUpStepBtn[button]->object->GetRect()->AnchoredPosition());
  ShowLevel(CurrentLevel());
}

void TrainingPanel::Raise(int idx) {
  Root& root = *Root::Instance();
  TrainingRow& row = *Items[idx];
  const int gained = PointsToRaise(idx);
  if (gained == 0) return root.HUD->ActivateMessage(Localized(Texts::HighestLevel), 0, false, 0.1f);

  // Read before the points are saved, since the price grows with them.
  const std::int64_t price = GetUpgradePrice(idx);
  const std::string detail =
      FormatText("{0} - {1} - {2}", Points(0) + (idx == 0), Points(1) + (idx == 1), Points(2) + (idx == 2));
  ButtonHoldHandler& hold = *row.LevelUpBtn->Get<ButtonHoldHandler>();
  // The balance is an int, so a price that passes these checks also fits the cast to int. On
  // failure the hold is released and nothing is saved.
  if (price < 0 || price > Balance() || !(root.*kind.add)(-int(price), kind.contents, detail, true)) {
    hold.Release();
    return ShowItemInfo(kind.currency);
  }
  const StatChange change;
  // Keeps the state from before the first raise of a hold; later raises leave it, so one
  // announcement covers them all.
  if (!unannounced) unannounced.emplace(change);
  SaveManager::SetEncrypted(Saved().points[idx], Points(idx) + gained, kind.topic);
  // The wait has to start before the next check, which would take full stats without a running
  // wait as a finished one and raise the level at once.
  CheckAddTrainingPeriod();
  CheckUpgradeTrainingLevel();

  ShowLevel(CurrentLevel());
  PlayOnce(row.Effect, kind.raiseAnimation);
  CropList.Launch(*this, kind.icon, row.GooidsIcon, GaugeFollowObject->object, {Random::Between(-1.0f, 2.0f), 1},
                  [this] { PlayOnce(TrainingGaugeFx, "stat1"); });
  SFXManager::Instance()->PlaySFX("StatUp", 1.5f, true);
  // During a hold only the stats are refreshed, and the announcement waits for its end.
  if (hold.IsHoldButton())
    RefreshHeroStats();
  else
    AnnounceRaises();
  OnRaised(gained, change.Before, root.GetAllCombatPower());
}

void TrainingPanel::AnnounceRaises() {
  if (unannounced && Root::Instance()) unannounced->Announce();
  // Cleared even when nothing could be announced, so the next raise starts from a fresh state.
  unannounced.reset();
}

void TrainingPanel::CheckAddTrainingPeriod() {
  if (!IsLastLevel() && IsMaxTrained()) Wait().Start(std::int64_t(RowOf(CurrentLevel()).Minutes) * 60);
}

void TrainingPanel::CheckUpgradeTrainingLevel() {
  // Full stats with no running wait mean that the wait is over. This runs hidden or not; only the
  // redraw needs a visible panel.
  if (!IsLastLevel() && IsMaxTrained() && !Wait().IsRunning()) LevelUp();
  if (object->IsShownInTree()) UpdateWait();
}

void TrainingPanel::LevelUp() {
  const State saved = Saved();
  // Writes through to the saved points. With them at 0, IsMaxTrained no longer holds, so the level
  // can't rise twice.
  std::ranges::fill(saved.points, 0);
  SaveManager::SetEncrypted(saved.level, saved.level + 1, kind.topic);
  Wait().Clear();
  // Comes before the visibility test, so it also runs for a level gained while hidden.
  OnLevelUp();
  if (!object->IsShownInTree()) return;
  ShowLevel(CurrentLevel());
  PlayOnce(TrainingLevelUpFx, kind.levelUpAnimation);
}

void TrainingPanel::ShowLevel(int level) {
  currTrainingLevel = level;
  const bool isCurrent = level == CurrentLevel();
  Title->SetText(Localized(TitleText, level));
  PrevStepBtn->object->SetShown(level > 1);
  NextStepBtn->object->SetShown(!isCurrent);
  // The next level is either open to browsing or shown as locked; at the last level neither button
  // appears.
  NextStepLocked->object->SetShown(isCurrent && !IsLastLevel());
  for (int i = 0; i < StatCount; ++i) {
    if (isCurrent)
      Items[i]->Initialize(i, *this);
    else
      Items[i]->SetPrevLevelStat(level);
  }
  UpdateExp();
}

void TrainingPanel::UpdateExp() {
  const std::span<int> points = Saved().points;
  const std::int64_t sum = std::accumulate(points.begin(), points.end(), std::int64_t());
  const std::int64_t most = std::int64_t(StatCount) * RowOf(CurrentLevel()).MaxLevel;
  const bool isEarlier = currTrainingLevel < CurrentLevel();
  // With three stats, a cap of 100 and 150 points in all, the fill is 150 / 300 = 0.5. A sum at or
  // above the most gives 1 without dividing, which also covers a cap of 0.
  const float fill = isEarlier || sum >= most ? 1 : float(sum) / float(most);
  TrainingExp->SetText(isEarlier ? "MAX" : FormatText("{0}/{1}", sum, most));
  TrainingGauge->Fill = fill;
  // The marker follows the end of the fill: at 0.5 of a gauge 400 wide it stands at 200. Raise
  // sends its flying icons there.
  GaugeFollowObject->SetAnchoredPosition({fill * TrainingGauge->object->GetRect()->Width(), 0});
}

void TrainingPanel::UpdateWait() {
  // Full stats mean a wait at any level but the last, where they mean that the training is
  // finished.
  const bool isCapped = IsMaxTrained(), isFinished = isCapped && IsLastLevel(), isWaiting = isCapped && !isFinished;
  MaxLevel->SetShown(isFinished);
  ExpObject->SetShown(!isFinished);
  Locked->SetShown(isWaiting);
  Unlocked->SetShown(!isWaiting);
  CheckAccelerateNotice(Root::Instance()->UserData->AccelerateTicket);
  if (!isWaiting) return;
  UpgradingLevel->SetText(Localized(WaitingText, CurrentLevel()));
  TrainingTimer->SetText(GameUtilities::DateTime::Clock(Wait().Remaining()));
}

void TrainingPanel::CheckAccelerateNotice(int tickets) {
  // Tickets alone don't show the notice; there must also be a running wait to shorten.
  AccelerateNotice->SetShown(tickets > 0 && IsMaxTrained() && Wait().IsRunning());
}

void TrainingPanel::UpdateAdButton() {
  Wait().ShowAdsLeft(*AdAccelerateBtn, *RewardAdCount);
}

}  // namespace kestrune
