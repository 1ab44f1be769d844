#include "server/DesignData.h"

#include "engine/base/Tasks.h"
#include "game/data/GameData.h"

namespace kestrune {
namespace {

struct Tables {
  Tables() {
    const Task<> all = Tasks::WhenAll(std::vector{data.LoadCharacter(), data.LoadGuildDungeonData(), data.LoadIAPData(),
                                                  data.LoadPVPDailyRewardData(), data.LoadPVPWeeklyRewardData(),
                                                  data.LoadTowerRankRewardData(), data.LoadWorldbossRankRewardData(),
                                                  data.LoadConsumeRankRewardData()});
    while (!all.IsDone()) Tasks::Pump();
  }

  const int language = 10;
  GameData data{language};
};

}  // namespace

const GameData& DesignData() {
  static const Tables tables;
  return tables.data;
}

}  // namespace kestrune
