#pragma once

#include <vector>

#include "engine/scene/Held.h"

namespace kestrune {

class GameData;

// What a player's state is fitted to when it is made and when it is read.
struct StateTables {
  // Whatever the root does not hold yet counts as empty.
  static StateTables OfRoot();

  Held<GameData> Data{};
  int DragonCount = 0, EventDragonCount = 0;
  // The level from which each dragon sword can be owned.
  std::vector<int> SwordUnlockLevels{};
  int EventSwordCount = 0;
  // From the remote configuration.
  int DefaultAccTicket = 25, ConsumeEvent = 0;

  // Without rows when there are no tables.
  const GameData& Design() const;
  template <class Row, class Tables = GameData>
  auto Rows() const {
    return static_cast<const Tables&>(Design()).template TableDataDic<Row>();
  }
  // Lowers a level to the last one of a table that has a row for each level; true when it is the last one now.
  template <class Row>
  bool Limit(int& level) const {
    const int last = Rows<Row>().size();
    if (last == 0 || level < last) return false;
    level = last;
    return true;
  }
};

}  // namespace kestrune
