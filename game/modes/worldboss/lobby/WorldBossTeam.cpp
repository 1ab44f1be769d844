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
  std::vector<int> first;
  for (const Dragon& dragon : root.GetAllUnlockedDragons()) first.push_back(dragon.ID);
  first.resize(DragonSlots, -1);
  // On a device that does not know the deck yet, it counts as chosen by the player unless it is a prefix of `first`:
  // fewer dragons may have been unlocked when it was filled automatically.
  const auto differing = std::ranges::mismatch(dragons, first).in1;
  const bool isChosen = std::any_of(differing, dragons.end(), [](int dragon) { return dragon != -1; });
  if (Deck().Follows(DeckPart::Dragon, isChosen)) dragons = first;
  SaveManager::SetValue(root.UserData->WorldBossDragonList, dragons, Topic);
  Deck().FollowMain();
}

}  // namespace kestrune::WorldBossTeam
