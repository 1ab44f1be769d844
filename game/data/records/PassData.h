/*
 * Gives each of the five passes a type of its own over one shared row layout. The columns and the
 * pairing of rewards with counts come from `RewardTrackData`; `PassData` names all five tables,
 * and a derived type's `Table` picks one of them.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/RewardTrackData.h"

namespace kestrune {

// A step opens when the player's progress reaches its `ID`.
struct PassData : RewardTrackData {
  // A new pass needs an entry here as well as a struct with its own `Table`.
  static constexpr TableType Tables[] = {TableType::StagePass, TableType::LevelPass, TableType::BoxPass,
                                         TableType::SkillPass, TableType::CoworkerPass};
};

struct StagePassData : PassData {
  static constexpr TableType Table = TableType::StagePass;
};
struct LevelPassData : PassData {
  static constexpr TableType Table = TableType::LevelPass;
};
struct BoxPassData : PassData {
  static constexpr TableType Table = TableType::BoxPass;
};
struct SkillPassData : PassData {
  static constexpr TableType Table = TableType::SkillPass;
};
struct CoworkerPassData : PassData {
  static constexpr TableType Table = TableType::CoworkerPass;
};

}  // namespace kestrune
