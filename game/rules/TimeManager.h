#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The game's only clock: the server's time, read with each ping and counted on in between.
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
  bool refreshingToken = false, checkingServerTime = false;

  // Each second; after a daily reset; after a reset of tickets or of the week.
  Event<> OnChangeTime, OnChangeDay, OnChangeQuaterTime;

  // The Unix seconds of "yyyyMMddHHmm" in Korea Standard Time; 0 for any other text.
  static std::int64_t ConvertKoreanDateToUnix(std::string_view text);
};

}  // namespace kestrune
