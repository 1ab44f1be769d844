/*
 * Works out a dragon's stats in stages: the values of its level, then training points, then relic
 * bonuses. AtLevel gives the base and Raise applies the rest from two lookups handed to it, so the
 * player's own dragon and another player's follow the same formula. InBattle builds on Trained.
 */
#include "game/growth/dragons/DragonStats.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/net/requests/GuildMemberData.h"
#include "game/rules/DragonGrowth.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// Adds what training gives to each stat, and then the relics' percent to attack, hit points and defence.
DragonStats Raise(DragonStats stats, const auto& trained, const auto& relics) {
  // Turns a percentage into a factor: 25 gives 1.25, and 0 gives 1, which changes nothing.
  const auto share = [&](RelicType type) { return relics(type) * 0.01f + 1; };
  // Training is added before multiplying, so relics raise the trained points too: 100 from the
  // level, 20 trained and 10 percent give 120 * 1.1 = 132.
  stats.ATK = (stats.ATK + trained(DragonTrainingStat::ATK)) * share(RelicType::ATK);
  stats.HP = (stats.HP + trained(DragonTrainingStat::HP)) * share(RelicType::HP);
  stats.DEF = (stats.DEF + trained(DragonTrainingStat::DEF)) * share(RelicType::DEF);
  // These four get training only. InBattle adds the relics' points to them.
  stats.CRI += trained(DragonTrainingStat::CRI);
  stats.CRIDmg += trained(DragonTrainingStat::CRIDMG);
  stats.Avoidance += trained(DragonTrainingStat::Evasion);
  stats.Accuracy += trained(DragonTrainingStat::Accuracy);
  return stats;
}

}  // namespace

DragonStats DragonStats::AtLevel(int dragonIdx, int level) {
  const Root& root = *Root::Instance();
  const TransformationDataContainer* dragon = root.TransformationData->GetData(dragonIdx);
  const auto* row = dragon ? root.GameData->GetTableDataByID<CharacterData>(dragon->CharacterKey) : nullptr;
  if (!row) return {};
  // Growth starts after level 1: with ATK 50 and ATKMOD 5, level 4 gives 50 + 5 * 3 = 65.
  const double above = level - 1.0;
  return {.ATK = row->ATK + row->ATKMOD * above,
          .HP = row->HP + row->HPMOD * above,
          .DEF = row->DEF + row->DEFMOD * above,
          .CRI = row->CRI + row->CRIMOD * float(above),
          .CRIDmg = float(root.DefaultCriDmg),
          .Avoidance = row->Avoidance,
          .Accuracy = row->Accuracy};
}

DragonStats DragonStats::Trained() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  return Raise(
      AtLevel(user.CurrDragonIdx, user.DragonLevel),
      [&](DragonTrainingStat stat) { return root.GetTrainedDragonStat(stat, -1); },
      [&](RelicType type) { return root.GetDragonStatPercentFromRelic(type); });
}

DragonStats DragonStats::TrainedBy(const GuildMemberData& player) {
  const auto dragon = std::ranges::find(player.Dragons, player.DragonIdx, &Dragon::ID);
  // Without an entry for the dragon in use there is no training to read, so it counts as level 1
  // and the relics are left out too.
  if (dragon == player.Dragons.end()) return AtLevel(player.DragonIdx, 1);
  return Raise(
      AtLevel(player.DragonIdx, player.DragonLevel),
      [&](DragonTrainingStat stat) { return DragonGrowth::Trained(*dragon, stat); },
      [&](RelicType type) {
        return DragonGrowth::FromRelics(player.DragonRelicList, player.EquippedDragonRelics, type);
      });
}

DragonStats DragonStats::InBattle() {
  const Root& root = *Root::Instance();
  DragonStats stats = Trained();
  // Relics add plain points here instead of multiplying: a chance of 5 with 3 from relics becomes
  // 8.
  stats.CRI += root.GetDragonStatPercentFromRelic(RelicType::CRI);
  stats.CRIDmg += root.GetDragonStatPercentFromRelic(RelicType::CRIDMG);
  stats.Avoidance += root.GetDragonStatPercentFromRelic(RelicType::Evasion);
  stats.Accuracy += root.GetDragonStatPercentFromRelic(RelicType::Accuracy);
  return stats;
}

}  // namespace kestrune
