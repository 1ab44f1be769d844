#include "game/rules/DragonGrowth.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/state/Cards.h"
#include "game/state/Dragon.h"

namespace kestrune {

float DragonGrowth::Trained(const Dragon& dragon, DragonTrainingStat stat) {
  const auto rows = Root::Instance()->GameData->DragonTrainingDataDic(dragon.ID);
  float sum = 0;
  // Levels before the present one are fully trained.
  for (int level = 1; level <= dragon.DragonTrainingLevel; ++level) {
    const DragonTrainingData* row = rows.Find(level);
    if (!row) continue;
    const int places = std::min(row->Stats.size(), int(dragon.DragonTrainingStat.size()));
    for (int i = 0; i < places; ++i) {
      if (row->Stats[i] != stat) continue;
      const bool isPast = level < dragon.DragonTrainingLevel;
      sum += row->StatMods[i] * float(isPast ? row->MaxLevel : dragon.DragonTrainingStat[i]);
    }
  }
  return sum;
}

float DragonGrowth::FromRelics(const std::vector<int>& places, const std::map<int, DragonRelic>& owned,
                               RelicType type) {
  float sum = 0;
  for (const int id : places) {
    const auto relic = owned.find(id);
    if (id == -1 || relic == owned.end()) continue;
    if (const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonRelicData>(id);
        row && row->RelicType == type)
      sum += row->StatValue + row->StatMOD * float(relic->second.LV - 1);
  }
  return sum;
}

}  // namespace kestrune
