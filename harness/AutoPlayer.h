#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/scene/Routine.h"
#include "harness/player/Hand.h"

namespace kestrune {

struct Errand;

// Plays as a sensible player who buys nothing, by touches on what can be seen and reached. It follows the guide, and
// otherwise runs whichever of its errands is due (harness/player/Errands.cpp). It may outlive a restart of the game.
class AutoPlayer {
 public:
  // Called before each touch that follows the guide.
  std::function<void()> OnGuidedStep = [] {};
  PlayLog Log;

  // Through terms, story and the making of a hero, on a device that has never run the game.
  static Routine StartNewGame();
  // Until the condition holds between two errands, in the stage and with no window open.
  Routine PlayUntil(std::function<bool()> isOver);
  // The errand of that name, or else every one, once each if it is due.
  Routine RunErrands(std::string_view name = {});

 private:
  const Errand* ChooseErrand() const;
  Routine Run(const Errand& errand);
  // Follows the guide, sees a fight through and closes all windows.
  Routine Settle();
  Routine FollowGuide();
  // Notes the time that the steps take and their failure under that name.
  Routine Attempt(std::string name, Routine steps);

  Hand hand{Log};
  // Over when its seconds have passed in real time or on the game's clock, which also counts the time away.
  struct Pause {
    double start = 0;
    std::int64_t startOnClock = 0;
    int seconds = 0;
    bool IsOver() const;
  };
  std::map<std::string_view, Pause> pauses;
  bool wasInterrupted = false;
};

}  // namespace kestrune
