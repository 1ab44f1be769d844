#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/base/Random.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The game's only clock: the server's time, read with each ping and counted on in between. What depends on time is
// looked at each second. A day starts at nine in the morning in Korea, which is 00:00 UTC.
class TimeManager : public Component {
  CONTENT(TimeManager);

 public:
  static constexpr float WaitForPing = 30;

  // Unix seconds; 0 until the first reading.
  std::int64_t NowTime = 0;
  std::int64_t AccessTokenExpireTime = 0;
  // Seconds until the next ping.
  float PingDelay = WaitForPing;
  // The time has been asked for at least once; nothing runs before.
  bool timeInit = false;
  // The clock stands while it is being read.
  bool refreshingToken = false, checkingServerTime = false;

  // Each second; after a daily reset; after a reset of tickets or of the week.
  Event<> OnChangeTime, OnChangeDay, OnChangeQuaterTime;

  // Starts the clock.
  void CheckServerTime();
  // Sets the clock by the server, or by a time server when the game runs without its own.
  void CheckHttpServerTime(std::function<void(bool ok)> onPingResult = {});

  void OnFrame() override;

  // Sets the end to 31 days after the start of today, whatever was left before.
  void StartMembership(std::string& end) const;

  // --- Korean time, nine hours ahead of UTC. Weekdays count from Sunday.
  using Date = std::chrono::local_seconds;
  static Date GetKoreanDateTimeFromUnixTime(std::int64_t time);
  // The Unix seconds of "yyyyMMddHHmm" in Korea Standard Time; 0 for any other text.
  static std::int64_t ConvertKoreanDateToUnix(std::string_view text);
  // Whether a new day has begun between the two, when days start at that hour.
  static bool IsDifferentResetDay(std::int64_t time, std::int64_t other, int resetHour);
  static bool IsKstAtTime(std::int64_t time, int hour, int minute);
  static bool IsKstAtWeeklyTime(std::int64_t time, int weekday, int hour, int minute);
  // The next moment at that time, later than now.
  static std::int64_t GetNextKstResetUnix(std::int64_t now, int hour, int minute);
  static std::int64_t GetNextWeeklyKstResetUnix(std::int64_t now, int weekday, int hour, int minute);

 private:
  Routine CheckNTCServerTime();
  void SetServerTime(std::int64_t time);
  void StartTimer();
  Routine Timer();
  void UpdateTime();
  void LoadNextEvents();
  void EndMemberships();
  void EndLimitedCostumes();
  void UpdateDay();
  void UpdateDailyResetAtKst9();
  void UpdateWeeklyResetAtKstThursday9();

  RoutineHandle timerRoutine;
  // On the real clock.
  double nextRenewal = 0, nextEvents = 0;
  // Seconds from the end of the lucky board to the request for new events: random, so that not all players ask at the
  // same moment, and at least a minute, because the game's own count may be ahead of the server's.
  const std::int64_t delayOfEvents = Random::Between(60, 600);
};

}  // namespace kestrune
