#include "game/modes/worldboss/lobby/WorldBossTeam.h"

#include <algorithm>

#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune::WorldBossTeam {

namespace {

constexpr std::size_t DragonSlots = 4;
constexpr auto Topic = UserData::DataType::Property;

}  // namespace

const ModeDeck& Deck() {
  static const ModeDeck deck{.Skills = &UserData::WorldBossSkillList,
                             .SkillKey = {"WorldBossSkillSetting"},
                             .DragonKey = {"WorldBossDragonSetting"},
                             .NewFlag = 1};
  return deck;
}

const std::vector<int>& Dragons() {
  return Root::Instance()->UserData->WorldBossDragonList;
}

void SetDragon(int slot, int dragonIdx) {
  SaveManager::SetListIdx(Root::Instance()->UserData->WorldBossDragonList, slot, dragonIdx, Topic);
}

void Seed() {
  const Root& root = *Root::Instance();
  std::vector<int> dragons = Dragons();
  dragons.resize(DragonSlots, -1);
  if (Deck().DragonKey.Get() == 0) {
    const std::vector<Dragon> unlocked = root.GetAllUnlockedDragons();
    for (std::size_t i = 0; i < std::min(unlocked.size(), DragonSlots); ++i) {
      // A deck from another device may hold it in a later slot.
      std::ranges::replace(dragons, unlocked[i].ID, -1);
      dragons[i] = unlocked[i].ID;
    }
  }
  SaveManager::SetValue(root.UserData->WorldBossDragonList, dragons, Topic);
  Deck().FollowMain();
}

}  // namespace kestrune::WorldBossTeam
