#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace kestrune {

class Button;

// Plays as a new player does, by touches on what can be seen and reached. It follows the guide, visits what has a red
// dot, presses in each window what has one, and challenges a boss again once it has grown. A new screen needs a line
// in one of the lists at the top of the source.
class AutoPlayer {
 public:
  // Called before each touch that follows the guide.
  std::function<void()> OnGuidedStep = [] {};

  // How often it has gone back to a fight that it had lost.
  int Challenges = 0;

  // Through terms, story and the making of a hero, on a device that has never run the game.
  static Routine StartNewGame();
  // In the stage, until the condition holds with no window open.
  Routine PlayUntil(std::function<bool()> isOver);

 private:
  Routine FollowGuide();
  Routine WorkInWindow();
  Routine ChooseErrand();

  // When each button of the main screen was last visited, and how often the buttons of this visit were pressed.
  std::map<std::string, double> visits;
  std::map<std::string, int> presses;
  int powerAtLastChallenge = 0;
};

}  // namespace kestrune
