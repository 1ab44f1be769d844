#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "harness/monkey/Journal.h"
#include "harness/monkey/Ledger.h"
#include "harness/monkey/Phone.h"
#include "harness/monkey/Touchable.h"

namespace kestrune {

// Uses the whole game at random, the same way for the same seed: touches, keys, pauses, server faults, changes of day,
// kills. Its journal gets a failure for a logged error, a warning that no injected fault explains, a balance
// that moves without a reason, a save that differs from the state, and a dead end.
class Monkey {
 public:
  // The seed also chooses the player, the date and the frame rate.
  Monkey(unsigned seed, Journal& journal);

  void Run(int actions);

  // The checks that take time; `Run` makes them now and then, and at its end.
  void CheckSave();
  void CheckWayHome(float patience = 150);

  Phone& GetPhone() { return phone; }
  // Called at a dead end, before the game is killed.
  std::function<void()> OnDeadEnd;

 private:
  int Between(int min, int max) { return std::uniform_int_distribution(min, max)(random); }
  float Between(float min, float max) { return std::uniform_real_distribution(min, max)(random); }
  bool Chance(int percent) { return Between(0, 99) < percent; }
  template <class List>
  const auto& OneOf(const List& list) {
    return std::data(list)[Between(0, int(std::size(list)) - 1)];
  }
  Vec2 AnyPoint();

  std::int64_t ChooseStartTime();
  void PreparePlayer(unsigned seed);
  void Start();
  void Act();
  void Note(const std::string& action, const std::string& detail = {});
  void OnLog(Log::Level level, std::string_view line);
  void CheckBalances();

  // One that a finger reaches, with that point as its `screen`. What was touched less often is more likely.
  std::optional<Touchable> ChooseWidget();
  void TouchWidget();
  void TapRepeatedly(const Touchable& chosen);
  void TapAnywhere();
  void DragAnywhere();
  bool WalkToBuilding();
  void RestFinger();
  void TypeText();
  void PressBack();
  void Watch();
  void Pause();
  void ChangeDay();
  void InjectFault();
  void RemoveFaults();
  void Restart();
  void GoHome();
  void LeaveAScene();
  void SteerByHand();
  // On the normal stage the hero goes on, and casts, when nobody touches it.
  void CheckAutomation();

  std::mt19937 random;
  Journal& journal;
  Log::Capture listening;
  Phone phone;
  Ledger ledger;
  int actionNumber = 0;
  // By path, and by the widget's name in the coverage.
  std::map<std::string, int> touches, kindTouches;
  std::vector<std::string> faultPaths;
  bool isFingerResting = false;
  // For a while it avoids the ways out, so that it gets deep into a window and sees fights to their end.
  bool isStaying = false;
};

}  // namespace kestrune
