// The countdown of timed fights. It runs on the main screen, so that it outlasts the routines of the overlay.
#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

namespace {

Routine StageTimerRoutine(Ref<StageUI> overlay, double stageTime, Action timeOutAction) {
  overlay->StageTimerObj->Show();
  double nextStep = Time::Now();
  for (double left = stageTime; left > 0;) {
    left -= 1;
    const int seconds = ToInt(left);
    overlay->StageTimer->SetText(FormatText("{0:D2} : {1:D2}", seconds / 60 % 60, seconds % 60));
    overlay->TimerGauge->Fill = Share(left, stageTime);
    nextStep += 1;
    co_await Seconds{float(nextStep - Time::Now())};
  }
  // First, since the action may start the next countdown.
  overlay->StageTimerObj->Hide();
  timeOutAction.Run();
}

}  // namespace

void HUD::StartStageTimer(double time, Action timeOutAction) {
  StopRoutine(stageTimerRoutine);
  stageTimerRoutine = StartRoutine(StageTimerRoutine(StageUI, time, std::move(timeOutAction)));
}

void HUD::StopStageTimer() {
  StopRoutine(std::exchange(stageTimerRoutine, {}));
  StageUI->StageTimerObj->Hide();
}

void StageUI::StartStageTimer(double time, Action timeOutAction) {
  Root::Instance()->HUD->StartStageTimer(time, std::move(timeOutAction));
}

void StageUI::StopStageTimer() {
  Root::Instance()->HUD->StopStageTimer();
}

}  // namespace kestrune
