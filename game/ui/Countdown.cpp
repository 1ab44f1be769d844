#include "game/ui/Countdown.h"

#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(Countdown);

namespace {

constexpr int UntilResetText = 5500, HoursLeftText = 5516, DaysLeftText = 5517;
constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int Thursday = 4, ResetHour = 9;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

std::string WithinDay(int text, std::int64_t seconds) {
  return Localized(text, seconds % Day / Hour, seconds % Hour / Minute, seconds % Minute);
}

}  // namespace

std::string Countdown::TimeLeft(std::int64_t seconds) {
  if (seconds < Day) return WithinDay(HoursLeftText, seconds);
  return Localized(DaysLeftText, seconds / Day, seconds % Day / Hour, seconds % Hour / Minute);
}

std::string Countdown::Clock(std::int64_t seconds) {
  return GameUtilities::DateTime::Clock(seconds % Day);
}

std::string Countdown::UntilReset(std::int64_t seconds) {
  return WithinDay(UntilResetText, seconds);
}

std::int64_t Countdown::NextDailyReset() {
  const std::int64_t saved = ToSeconds(Root::Instance()->UserData->NextDungeonResetTime);
  return saved > 0 ? saved : TimeManager::GetNextKstResetUnix(Now(), ResetHour, 0);
}

std::int64_t Countdown::NextSeasonEnd() {
  return TimeManager::GetNextWeeklyKstResetUnix(Now(), Thursday, ResetHour, 0);
}

void Countdown::Run(std::int64_t end, Format format) {
  Run([end] { return end; }, format);
}

void Countdown::Run(std::function<std::int64_t()> end, Format format) {
  endTime = std::move(end);
  write = format;
  hasEnded = false;
  Refresh();
}

void Countdown::OnFrame() {
  if (!endTime) return;
  if (shownAt != Now()) Refresh();
  if (!std::exchange(hasEnded, secondsLeft == 0) && hasEnded) OnEnd();
}

void Countdown::Refresh() {
  shownAt = Now();
  secondsLeft = std::max(endTime(), shownAt) - shownAt;
  Text->SetText(write(secondsLeft));
}

}  // namespace kestrune
