#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "balance/Day.h"
#include "balance/Ledger.h"
#include "engine/base/Files.h"
#include "harness/BootedGame.h"

namespace kestrune {

// One player's days on one device. Each day starts the game anew, lets the automatic player play for half an hour, and
// quits; the server's clock runs with the frames and leaps over the night.
class Month {
 public:
  struct Options {
    unsigned seed = 1;
    // Battles go the same way with longer frames than a player's, and take less time to work out.
    int framesPerSecond = 20;
    // Gets the server's database and a copy of it and of the device's files after each day.
    Files::Path folder{};
    // Above 1, it goes on from the copy of the day before.
    int firstDay = 1;
    bool printsFights = false;
    // The game is left open, and the hero fights on until the next evening.
    bool isLeftOpen = false;
  };

  explicit Month(Options options);

  // Plays the next day and prints its line of the timeline.
  void PlayDay();

  bool IsLeftOpen() const { return options.isLeftOpen; }
  const std::vector<Day>& Days() const { return days; }
  const Ledger& Books() const { return ledger; }

 private:
  // False when the condition does not hold within these seconds.
  bool RunUntil(const std::function<bool()>& condition, double seconds);
  void Boot();
  void Play();
  void FightOn();
  void WatchBattle();
  void KeepCopy() const;

  const Options options;
  // The server's thread reads it.
  std::atomic<std::int64_t> now = 0;
  std::int64_t startOfDay = 0;
  std::optional<BootedGame> game;
  Ledger ledger;
  std::vector<Day> days;
  std::vector<float> stageFrames;
  bool isNight = false;
  bool isBattleCounted = false;
  int defeatsInARow = 0;
  double fightStart = 0;
  // The hero's share of health before the last blow: a victory can raise his level, which heals him.
  double heroHealth = 1;
};

}  // namespace kestrune
