#include "harness/AutoPlayer.h"

#include <fmt/format.h>

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/rules/TimeManager.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "harness/player/Errands.h"
#include "harness/player/Screen.h"

namespace kestrune {

using namespace autoplay;

namespace {

// More than the longest chain of guided steps and windows.
constexpr int MostStepsToSettle = 400;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

Routine TravelAndRun(Hand& hand, const Errand& errand) {
  co_await GoTo(hand, errand.Site);
  co_await errand.Run(hand);
}

}  // namespace

Routine AutoPlayer::StartNewGame() {
  BootedGame::AcceptTerms();
  BootedGame::Start();
  co_await Until{[] { return BootedGame::IsIn("Customize"); }};
  for (const char* button : {"Skip", "SaveBtn", "ConfirmBtn"}) {
    co_await RealSeconds{2};
    Onlooker::Press(button);
  }
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
}

Routine AutoPlayer::PlayUntil(std::function<bool()> isOver) {
  for (;;) {
    co_await Settle();
    const bool ends = isOver();
    if (const Errand* errand = ends ? nullptr : ChooseErrand())
      co_await Run(*errand);
    else if (PresentSite() != Site::Stage)
      co_await Attempt("way home", GoTo(hand, Site::Stage));
    else if (ends)
      co_return;
    else
      co_await RealSeconds{1};
  }
}

Routine AutoPlayer::RunErrands(std::string_view name) {
  constexpr int MostTries = 3;
  for (const Errand& errand : AllErrands()) {
    if (!name.empty() && errand.Name != name) continue;
    for (int tries = 0; tries < MostTries; ++tries) {
      co_await Settle();
      if (!errand.IsDue(Log)) break;
      co_await Run(errand);
      if (!wasInterrupted) break;
    }
  }
  co_await Settle();
}

bool AutoPlayer::Pause::IsOver() const {
  return Time::RealNow() - start >= seconds || Now() - startOnClock >= seconds;
}

const Errand* AutoPlayer::ChooseErrand() const {
  const Site here = PresentSite();
  for (const Errand& errand : AllErrands()) {
    if (here != Site::Stage && errand.Site != here) continue;
    if (errand.Site != Site::Stage && IsBossFight()) continue;
    const auto pause = pauses.find(errand.Name);
    if ((pause == pauses.end() || pause->second.IsOver()) && errand.IsDue(Log)) return &errand;
  }
  return nullptr;
}

Routine AutoPlayer::Run(const Errand& errand) {
  constexpr int PauseAfterInterruption = 5, PauseAfterFailure = 300;
  const std::size_t failures = Log.Failures.size();
  co_await Attempt(std::string(errand.Name), TravelAndRun(hand, errand));
  int pause = wasInterrupted ? PauseAfterInterruption : errand.Pause;
  if (Log.Failures.size() > failures) pause = std::max(pause, PauseAfterFailure);
  pauses[errand.Name] = {Time::RealNow(), Now(), pause};
}

Routine AutoPlayer::Attempt(std::string name, Routine steps) {
  const double start = Time::RealNow();
  wasInterrupted = false;
  hand.Begin();
  try {
    co_await std::move(steps);
  } catch (const Hand::Interrupted&) {
    wasInterrupted = true;
  } catch (const std::exception& failure) {
    Log.Fail(fmt::format("{}: {}", name, failure.what()));
  }
  hand.ReleaseStick();
  // The game must get a frame even when an attempt fails at once.
  co_await NextFrame{};
  Log.Seconds[name] += Time::RealNow() - start;
}

Routine AutoPlayer::Settle() {
  bool hasGreeted = false;
  for (int step = 0; step < MostStepsToSettle; ++step) {
    if (IsGuided())
      co_await FollowGuide();
    else if (IsTravelling())
      co_await RealSeconds{0.25f};
    else if (Sees(Windows().OfflinePopup) && !std::exchange(hasGreeted, true))
      co_await Attempt("offline reward", TakeOfflineReward(hand));
    else if (!Hud().IsAllPopupClosed() || Overlay())
      co_await hand.CloseWindow();
    else if (IsInSpecialFight())
      co_await Attempt("guided fight", Fight(hand));
    else if (IsInLumberyard())
      co_await Attempt("guided lumberyard", FellTrees(hand));
    else if (Root::Instance()->IsOnTutorial)
      co_await RealSeconds{0.5f};
    else
      co_return;
  }
  Log.Fail("closing windows: the screen does not come to rest");
}

Routine AutoPlayer::FollowGuide() {
  // The time that a player needs to read, and the spotlight to open.
  co_await RealSeconds{0.9f};
  if (!IsGuided()) co_return;
  OnGuidedStep();
  const Ref<Button> target = Root::Instance()->TutorialUI->TargetButton();
  co_await Hand::Touch(target ? ScreenPosition(*target->object) : ScreenMiddle());
}

}  // namespace kestrune
