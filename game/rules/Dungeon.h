#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Event.h"
#include "game/data/Tutorial.h"
#include "game/rules/Contents.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// The rules of one of the five dungeons, for the player's present state.
class Dungeon {
 public:
  // The dungeons' indexes. The fight in the last is a run against the clock for gold.
  enum { Orchard, Bakery, Cavern, Hall, Treasury, Count };

  // Any other index makes every call throw.
  explicit Dungeon(int index) : index(index) {}

  Tutorial UnlockStep() const;
  bool IsUnlocked() const;
  // The tutorial has gone on past the step that unlocks it.
  bool IsIntroduced() const;

  // --- Tickets. False when there is none to spend.
  int Tickets() const;
  bool AddTickets(int add) const;
  Event<int>& OnChangeTickets() const;

  // --- Levels, from 1.
  static int LastLevel();
  // The highest that may be entered.
  int OpenLevel() const;
  // A win at the open level opens the next, and moves the quests that ask for levels.
  void RecordWin(int level) const;
  // Moves the seven-day quests that ask for levels.
  void CountLevel() const;
  // Moves the quests that ask for clears; a sweep counts too.
  void CountClear() const;

  // --- Rewards: rows of the item table with their counts.
  std::vector<std::pair<const struct ItemTableData*, int>> RewardsAt(int level) const;
  std::vector<ItemData> GrantRewards(int level, Contents contents) const;

 private:
  int index;
};

}  // namespace kestrune
