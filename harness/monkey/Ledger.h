#pragma once

#include <map>
#include <optional>
#include <string>

#include "harness/SavedState.h"

namespace kestrune {

// Keeps the books of a player: currencies, tickets, stocks, spare cards and the adverts that are left. None is ever
// negative. An asset moves only by what the game announces. A price brings a result in the same step, and goods come
// for a price or leave a mark that they were taken.
class Ledger {
 public:
  // Starts the books with this state. Changes before this call are not checked.
  void Open(UserData& state);
  // To be called after each frame, with null while no state is loaded. Returns the first fault since the last call, or
  // nothing.
  std::string Check(UserData* state);
  // What has been paid since the last call, such as "Dia GACHA". Boxes that open by themselves don't count.
  static std::string TakePayments();

 private:
  using Balances = std::map<std::string, double>;

  const UserData* owner = nullptr;
  Balances balances;
  std::optional<StateMoment> moment;
};

}  // namespace kestrune
