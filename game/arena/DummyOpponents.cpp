#include "game/arena/DummyOpponents.h"

#include <array>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/net/requests/Deck.h"
#include "game/net/requests/ForeignData.h"

namespace kestrune {

namespace {

constexpr std::array Nicknames = {"Strawhelm", "Oakshield", "Tinwhistle", "Mossback", "Emberwick"};

template <class Record>
TeamSlots<Record> AtFirstLevel(const std::vector<int>& ids) {
  TeamSlots<Record> cards;
  for (const int id : ids) cards.emplace_back(Record())->ID = id;
  return cards;
}

}  // namespace

RankRows<PVPPlayerData> MakeDummyOpponents(const std::vector<PVPSet>& sets, const PVPPlayerData& me) {
  RankRows<PVPPlayerData> dummies;
  for (int i = 0; i < int(std::min(sets.size(), Nicknames.size())); ++i) {
    const PVPSet& set = sets[i];
    PVPPlayerData& dummy = *dummies.emplace_back(Held<PVPPlayerData>::Make());
    dummy.IsDummyData = true;
    dummy.Nickname = Nicknames[i];
    dummy.Score = me.Score;
    dummy.Rank = ToInt(std::int64_t(me.Rank) + 1 + i + (me.Rank <= 0));
    dummy.PlayerLevel = std::max(me.PlayerLevel - Random::Between(2, 4), 1);
    for (const CustomSetting& costume : set.CustomSets) dummy.CustomDic[costume.Type] = costume.ID;
    dummy.HeroSkills = ForeignData::Skills(AtFirstLevel<HeroSkill>(set.Skills));
    dummy.Coworkers = ForeignData::Coworkers(AtFirstLevel<Coworker>(set.Pets));
    dummy.DragonIdx = set.Dragon;
    dummy.HeroClass = set.HeroClass;
    dummy.CombatPower = Deck().CombatPower;
    dummy.DragonSwordRune.assign(ForeignData::RuneSlots, -1);
    dummy.Promotion = 1;
  }
  return dummies;
}

}  // namespace kestrune
