#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// Shows the time that is left on the game's clock, never less than none. It costs nothing while it is hidden.
class Countdown : public Component {
  CONTENT(Countdown);

 public:
  // --- Ways to write seconds.
  using Format = std::string (*)(std::int64_t seconds);
  // "2d 3h 5m left", and below a day "03:05:09 left".
  static std::string TimeLeft(std::int64_t seconds);
  // "03 : 05 : 09", without whole days.
  static std::string Clock(std::int64_t seconds);
  // "Opens anew in 03:05:09", without whole days.
  static std::string UntilReset(std::int64_t seconds);

  // --- Ends, in Unix seconds.
  // At 09:00 in Korea.
  static std::int64_t NextDailyReset();
  // Seasons and weekly ranks end on Thursday at 09:00 in Korea.
  static std::int64_t NextSeasonEnd();

  FIELD(Ref<class Label>, Text);
  // Raised when the time runs out, or has run out, while it is shown; once for each end.
  Event<> OnEnd;

  void Run(std::int64_t end, Format format = TimeLeft);
  // The end is asked for each second, so that it may move.
  void Run(std::function<std::int64_t()> end, Format format = TimeLeft);

  void OnFrame() override;

 private:
  void Refresh();

  std::function<std::int64_t()> endTime;
  Format write = TimeLeft;
  std::int64_t shownAt = 0, secondsLeft = 0;
  bool hasEnded = false;
};

}  // namespace kestrune
