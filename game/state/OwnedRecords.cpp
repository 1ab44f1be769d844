#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/JewelData.h"
#include "game/state/UserData.h"

namespace kestrune {

void Dragon::InitInfo(const StateTables& tables) {
  constexpr int lastLevelWithoutTable = 30;
  const int levels = tables.Design().DragonTrainingDataDic(ID).size();
  DragonTrainingLevel = std::min(TrainingLevel, levels > 0 ? levels : lastLevelWithoutTable);
  DragonTrainingStat = TrainingStat;
}

void FusionRune::InitInfo(const StateTables& tables) {
  // The first rune's limit holds for all of them.
  const FusionRuneData* first = tables.Rows<FusionRuneData>().Find(10000);
  LV = first ? std::min(Level, first->MaxLevel) : Level;
}

void EquipmentSlotData::InitInfo(const StateTables& tables) {
  LV = std::max(Level, 1);
  tables.Limit<EquipmentSlotExpData>(LV);
  FailCnt = Fail;
  for (std::size_t socket = 0; socket < Jewels.size(); ++socket)
    if (Jewels[socket] != -1 && !tables.Rows<JewelData>().Find(Jewels[socket]))
      UnknownJewels[socket] = std::exchange(Jewels[socket], -1);
}

bool EquipmentSlotData::IsMaxLevel() const {
  return LV >= Root::Instance()->GameData->TableDataDic<EquipmentSlotExpData>().size();
}

}  // namespace kestrune
