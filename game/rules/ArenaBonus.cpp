/*
 * Gives bonuses that count in PVP, tower and guild dungeon stages and are 0 elsewhere. Both forms
 * of Now ask Applies first, while Trained gives its sum wherever it is called.
 */
#include "game/rules/ArenaBonus.h"

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/GameData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/state/UserData.h"

namespace kestrune {

bool ArenaBonus::Applies() {
  const StageManager* stage = StageManager::Instance();
  return stage && (stage->IsPVP || stage->IsTower || stage->IsGuildDungeon);
}

float ArenaBonus::Now(StatType stat) {
  return Applies() ? Root::Instance()->GetHeroPVPStat(stat) : 0;
}

int ArenaBonus::Now(Flat stat) {
  return Applies() ? Trained(stat) : 0;
}

int ArenaBonus::Trained(Flat stat) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const int index = int(stat);
  float sum = 0;
  // Levels below the present one count in full, the present one only if this stat's entry is at
  // least 1. At level 3 that is rows 1 and 2, and row 3 if trained; a missing row adds nothing.
  for (int level = 1; level <= user.DragonSwordLevel; ++level) {
    const auto* row = root.GameData->TableDataDic<SwordTrainingData>().Find(level);
    if (row && (level < user.DragonSwordLevel || user.DragonSwordStat.at(index) >= 1)) sum += row->Stats[index];
  }
  // Converted once at the end, so fractions from several rows can add up first.
  return ToInt(sum);
}

}  // namespace kestrune
