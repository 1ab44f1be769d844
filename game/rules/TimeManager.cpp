#include "game/rules/TimeManager.h"

#include <string>

#include "engine/net/NetworkTime.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/OnScreen.h"
#include "game/rules/WrongClock.h"
#include "game/state/SaveManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(TimeManager);

namespace {

using Topic = UserData::DataType;

constexpr std::int64_t Day = 86400;
constexpr int ResetHour = 9, Thursday = 4;
constexpr std::int64_t TokenReserve = 600;
// The fewest seconds between two renewals, for a server whose tokens live for less than TokenReserve.
constexpr double RenewalPause = 30;
constexpr std::int64_t OfflineNoticeAfter = 1200;
constexpr double PauseOfEvents = 3600;

void Save(std::string& field, std::int64_t time) {
  SaveManager::SetValue(field, std::to_string(time), Topic::Time);
}

void RememberFirstTime(std::int64_t time) {
  std::string& first = Root::Instance()->UserData->AccountInitTime;
  if (ToSeconds(first) == 0) Save(first, time);
}

void StartWeeklyQuests() {
  Root& root = *Root::Instance();
  if (root.UserData->WeeklyQuestDay >= 1) return;
  SaveManager::SetValue(root.UserData->WeeklyQuestDay, 1, Topic::WeeklyQuest);
  root.AddWeeklyQuestProgress(WeeklyQuestType::Login, 1);
}

// The game's own count may be a little ahead of the server's time. A reading that sets it back to the day before begins
// no new day.
bool IsAnotherDay(std::int64_t now, const std::string& lastReset) {
  constexpr std::int64_t MostAhead = 60;
  const std::int64_t last = ToSeconds(lastReset);
  return TimeManager::IsDifferentResetDay(now, last, ResetHour) && (last < now || last - now > MostAhead);
}

// A laptop that is shut while the game is in view sleeps without telling the game of a pause.
void NoticeSleep(Root& root) {
  constexpr std::int64_t LongestStall = 30;
  if (root.AppPause) return;
  if (Time::UptimeSeconds() - root.AppPauseTime > LongestStall) root.OnApplicationPause(false);
  root.AppPauseTime = Time::UptimeSeconds();
}

// True when the saved moment of the reset has come, and also when it cannot be right.
bool IsDue(std::int64_t now, std::int64_t reset, bool isResetTime, std::int64_t furthest) {
  return reset < 1 || !isResetTime || reset > now + furthest || now >= reset;
}

}  // namespace

// --- Reading the time

void TimeManager::CheckServerTime() {
  timeInit = true;
  // A failed renewal may have left this set when it ended the last login.
  refreshingToken = false;
  CheckHttpServerTime();
}

void TimeManager::CheckHttpServerTime(std::function<void(bool)> onPingResult) {
  const Root& root = *Root::Instance();
  // Without a loaded state nothing would be sent, and the clock would wait for good.
  if (!root.UserData || !root.UserData->DataInit) return;
  checkingServerTime = true;
  if (!root.serverData) {
    StartRoutine(CheckNTCServerTime());
    return;
  }
  root.HttpRequest->PingCheck(
      [this, asked = NowTime, onPingResult = std::move(onPingResult)](bool ok, std::int64_t time) {
        // The clock stands while it asks. If it has moved all the same, there was a pause: this answer may be from
        // before it, and the return from the pause asks anew.
        if (ok && NowTime == asked) {
          RememberFirstTime(time);
          SetServerTime(time);
          StartWeeklyQuests();
        }
        if (onPingResult) onPingResult(ok);
      });
}

Routine TimeManager::CheckNTCServerTime() {
  const Task<std::int64_t> answer = NetworkTime::Ask(Deployment::Get("TIME_SERVER"));
  co_await answer;
  // A first start is no new day.
  std::string& lastDate = Root::Instance()->UserData->LastDate;
  const std::int64_t time = answer.HasFailed() ? Time::DeviceSeconds() : answer.Result();
  if (!answer.HasFailed()) RememberFirstTime(time);
  if (ToSeconds(lastDate) == 0) Save(lastDate, time);
  SetServerTime(time);
}

void TimeManager::SetServerTime(std::int64_t time) {
  checkingServerTime = false;
  // The game's own count includes every sleep, so on a jump of more than a day the server's clock has been put ahead.
  // The events of that time can wait: they would end the present ones.
  if (NowTime > 0 && time > NowTime + Day) nextEvents = Time::RealNow() + PauseOfEvents;
  NowTime = time;
  WrongClock::SetRight(time);
  Save(Root::Instance()->UserData->LastPlayTime, time);
  UpdateDay();
  StartTimer();
}

void TimeManager::OnFrame() {
  Root& root = *Root::Instance();
  NoticeSleep(root);
  if (!timeInit || checkingServerTime || !root.serverData) return;
  PingDelay -= Time::Delta();
  if (refreshingToken) return;
  if (AccessTokenExpireTime < NowTime + TokenReserve && Time::RealNow() >= nextRenewal) {
    nextRenewal = Time::RealNow() + RenewalPause;
    refreshingToken = true;
    root.HttpRequest->RefreshToken([this](bool ok) {
      if (!ok) return;
      refreshingToken = false;
      PingDelay = WaitForPing;
      CheckHttpServerTime();
    });
  } else if (PingDelay <= 0) {
    PingDelay = WaitForPing;
    CheckHttpServerTime();
  }
}

// --- Each second

void TimeManager::StartTimer() {
  StopRoutine(timerRoutine);
  timerRoutine = StartRoutine(Timer());
}

Routine TimeManager::Timer() {
  // A step that fails must stop neither the others nor the clock.
  static constexpr void (TimeManager::* steps[])() = {&TimeManager::UpdateTime, &TimeManager::UpdateDay,
                                                      &TimeManager::UpdateDailyResetAtKst9,
                                                      &TimeManager::UpdateWeeklyResetAtKstThursday9};
  for (double next = Time::RealNow();;) {
    co_await Until{[this] { return timeInit && !checkingServerTime; }};
    ++NowTime;
    for (const auto step : steps) Guarded(this, "clock", [this, step] { (this->*step)(); });
    next += 1;
    co_await RealSeconds{float(next - Time::RealNow())};
  }
}

void TimeManager::UpdateTime() {
  Root& root = *Root::Instance();
  auto& user = *root.UserData;
  Save(user.LastPlayTime, NowTime);
  if (user.OfflineTime != "0")
    root.HUD->OfflineNotice->SetShown(NowTime - ToSeconds(user.OfflineTime) > OfflineNoticeAfter);
  OnChangeTime();
  OnScreen::RefreshTownBoosts();
  EndMemberships();
  EndLimitedCostumes();

  if (ConvertKoreanDateToUnix(user.EndDate) < NowTime) {
    root.RemoteData->SetCurrentConsumeEvent();
    EventRollovers::SpendEvent();
  }
  if (ConvertKoreanDateToUnix(user.RouletteEndDate) < NowTime) EventRollovers::Roulette();
  if (ConvertKoreanDateToUnix(user.TotalSpendEndDate) < NowTime) {
    root.RemoteData->SetCurrentTotalSpendEvent();
    EventRollovers::TotalSpend();
  }
  LoadNextEvents();
  root.HUD->CheckFirstBuyCharNotice();
  root.HUD->CheckConsumeEventQuestNotice();
  root.HUD->CheckRouletteNotice();
  root.HUD->CheckTotalSpendNotice();
}

// The server tells of one lucky board at a time, and of few events ahead. A game that is left open for weeks asks for
// the next ones.
void TimeManager::LoadNextEvents() {
  RemoteData& remote = *Root::Instance()->RemoteData;
  const std::int64_t end = ConvertKoreanDateToUnix(remote.RouletteEventEndTime);
  if (NowTime < end + delayOfEvents || Time::RealNow() < nextEvents) return;
  // A server whose clock is ahead for a moment would tell of the events of that time, and end the present ones.
  if (NowTime > Time::DeviceSeconds() + Day) return;
  nextEvents = Time::RealNow() + PauseOfEvents;
  remote.LoadNextEvents();
}

void TimeManager::StartMembership(std::string& end) const {
  const std::int64_t today = NowTime / Day * Day;
  Save(end, today + 31 * Day);
}

void TimeManager::EndMemberships() {
  auto& user = *Root::Instance()->UserData;
  const auto end = [this](int& owned, std::string& term, Item asset) {
    if (owned <= 0 || NowTime < ToSeconds(term)) return;
    // Granted without an end, as by the server's support: its term begins now.
    if (ToSeconds(term) == 0) return StartMembership(term);
    Save(term, 0);
    SaveManager::SetAssetEncrypted(owned, 0, asset);
    // After a night's pause the daily reset comes first, and may light the dot for a gift of this membership.
    Root::Instance()->HUD->CheckMembershipNotice();
  };
  end(user.Membership2, user.Time_Membership2, Item::Membership2);
  end(user.Membership3, user.Time_Membership3, Item::Membership3);
}

void TimeManager::EndLimitedCostumes() {
  auto& user = *Root::Instance()->UserData;
  if (user.LimitTimeCustom.empty()) return;
  for (const auto& [id, end] : std::map(user.LimitTimeCustom)) {
    if (end > NowTime) continue;
    SaveManager::RemoveFromList(user.CustomizeItems, id, Topic::Customize);
    SaveManager::RemoveFromDictionary(user.LimitTimeCustom, id, Topic::Customize);
    OnScreen::TakeOff(id);
    OnScreen::RefreshHeroStats();
  }
}

// The one way into a new day, for the counting clock and for a reading after a pause. The other resets are due at the
// same moment, so that whoever hears of the day finds all of it.
void TimeManager::UpdateDay() {
  std::string& lastDate = Root::Instance()->UserData->LastDate;
  if (!IsAnotherDay(NowTime, lastDate)) return;
  Save(lastDate, NowTime);
  Root::Instance()->RefreshDailyData();
  UpdateDailyResetAtKst9();
  UpdateWeeklyResetAtKstThursday9();
  OnChangeDay();
}

void TimeManager::UpdateDailyResetAtKst9() {
  std::string& saved = Root::Instance()->UserData->NextDungeonResetTime;
  const std::int64_t reset = ToSeconds(saved);
  if (!IsDue(NowTime, reset, IsKstAtTime(reset, ResetHour, 0), 2 * Day)) return;
  Save(saved, GetNextKstResetUnix(NowTime, ResetHour, 0));
  Root::Instance()->RefreshCustomHourData();
  OnChangeQuaterTime();
}

void TimeManager::UpdateWeeklyResetAtKstThursday9() {
  std::string& saved = Root::Instance()->UserData->NextWeeklyResetTime;
  const std::int64_t reset = ToSeconds(saved);
  if (!IsDue(NowTime, reset, IsKstAtWeeklyTime(reset, Thursday, ResetHour, 0), 14 * Day)) return;
  Save(saved, GetNextWeeklyKstResetUnix(NowTime, Thursday, ResetHour, 0));
  Root::Instance()->RefreshWeeklyData();
  OnChangeQuaterTime();
}

}  // namespace kestrune
