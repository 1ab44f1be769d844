#pragma once

#include <cstdint>
#include <map>

#include "balance/Ledger.h"

namespace kestrune {

// What a hero who fights on alone has found and learnt since this was made.
class Gains {
 public:
  explicit Gains(const Ledger& ledger);

  // Gives the hero as much again, so many times.
  void Repeat(double times) const;

 private:
  const Ledger& ledger;
  const std::map<Item, double> found;
  const std::map<Item, int> loot;
  const std::int64_t kills;
  const double exp;
};

}  // namespace kestrune
