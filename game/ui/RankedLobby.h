#pragma once

#include <cstdint>

#include "game/ui/ClockWindow.h"

namespace kestrune {

// The way into a ranked mode. What the server told at the entry (ranks, a boss, the open dungeon) holds for a day or a
// week. When that is over, the lobby closes and goes through its entry again, which tells the player why it refuses.
class RankedLobby : public ClockWindow {
  CONTENT(RankedLobby);

 public:
  // For each button that starts a fight, before it takes a ticket. Tells the player why when it answers false.
  bool MayFight();

 protected:
  enum class Lasts { OneDay, OneWeek };
  explicit RankedLobby(Lasts lasts = Lasts::OneDay) : lasts(lasts) {}

  // To be called at each opening: from then on the lobby belongs to the present day or week.
  void BeginPeriod();
  // False when the period was over, and the entry has been asked for instead.
  bool IsCurrent();
  // Opens the lobby the way the player does, so that the same refusals apply.
  virtual void Enter() = 0;
  void OnSecond() override;

 private:
  Lasts lasts;
  std::int64_t openedAt = 0;
};

// Around the end of a day no ranked mode lets anybody in. Tells the player so when it answers true.
bool AreRanksSettling();

}  // namespace kestrune
