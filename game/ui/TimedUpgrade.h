#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Event.h"
#include "game/rules/Contents.h"
#include "game/ui/AccerateTimeType.h"

namespace kestrune {

class Button;
class Label;

// A view of one saved end time, with the two ways to shorten it. It holds no state: make one wherever it is needed.
class TimedUpgrade {
 public:
  static constexpr int AdSeconds = 1800;

  // `dragon` says whose training or rest is meant; for training, -1 is the dragon that is in use now.
  explicit TimedUpgrade(AccerateTimeType type, int dragon = -1);

  // In Unix seconds; 0 when it is not set.
  std::int64_t End() const;
  // Never below 0.
  std::int64_t Remaining() const;
  bool IsRunning() const { return Remaining() > 0; }
  // The end lies before this second: one tick later than the end of IsRunning.
  bool HasPassed() const;

  // The buttons that shorten the wait may appear where the player is tapping, so they react only once the taps pause.
  void Start(std::int64_t seconds) const;
  void Shorten(std::int64_t seconds) const;
  void Clear() const;

  // Offers an advertisement, or says why not. It takes half an hour off and uses one of the day's, unless the timer has
  // ended meanwhile. The action runs when that has been done.
  void OfferAd(Action shortened) const;
  // Opens the window in which tickets are spent.
  void OfferTickets(Contents contents) const;
  // The button's colour, and "1/2".
  void ShowAdsLeft(Button& button, Label& count) const;

 private:
  struct Saved;
  Saved Find() const;
  void SetEnd(std::int64_t end) const;

  AccerateTimeType type;
  int dragon;
};

}  // namespace kestrune
