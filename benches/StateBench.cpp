#include <nlohmann/json.hpp>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/Topics.h"
#include "harness/RunningGame.h"
#include "server/seed/Hero.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

// Late in the game: 300 pieces of equipment and 200 cards.
void MakeRich(Root& root) {
  UserData& state = *root.UserData;
  GrowHero(root, 400, 0);
  while (state.InvenEquipmentDic.size() < 300) root.AddEquipment(root.GetEquipmentEID());
  for (int id = 0; id < 80; ++id) root.AddCoworkerCard(id, 50), root.AddHeroSkillCard(id, 50);
  for (int id = 0; id < 40; ++id) root.AddDragonRelicCard(id);
}

BENCH(State) {
  World world;
  Root& root = *RunningGame::Start();
  UserData& state = *root.UserData;
  MakeRich(root);

  std::vector<nlohmann::json> trees;
  for (const DataType topic : AllTopics) trees.push_back(nlohmann::json::parse(state.GetSaveData(topic)));
  const auto write = [&] {
    for (const DataType topic : AllTopics) benchmark::DoNotOptimize(state.GetSaveData(topic));
  };
  const auto dump = [&] {
    for (const nlohmann::json& tree : trees) benchmark::DoNotOptimize(tree.dump());
  };
  Bench::Compare("writing all documents of a rich state, against dumping ready trees", {write}, {dump}, 2.35);

  constexpr int changes = 1000;
  const auto change = [&] {
    for (int i = 0; i < changes; ++i) {
      SaveManager::SetAssetEncrypted(state.ClassUpTicket, i, Item::ClassUpTicket);
      SaveManager::SetValue(state.RouletteStep, i, DataType::RouletteQuest);
    }
  };
  SaveManager& saves = *root.SaveManger;
  const auto markNothing = [&] { saves.ClearChangedAssetType(), saves.ClearChangedDataTypes(); };
  const auto markAll = [&] {
    markNothing();
    for (const DataType topic : AllTopics) SaveManager::AddChangedDataType(topic);
    for (const auto& [name, code] : NamesOf(Item{}).All()) SaveManager::AddChangedAssetType(Item(code));
  };
  Bench::Compare("marking a change when all else is marked, against when nothing is", {change, 2 * changes, markAll},
                 {change, 2 * changes, markNothing}, 1.5);
  markNothing();
  Bench::Count("allocations for marking changes", Bench::Allocations(change), 0, 1);
}

}  // namespace
}  // namespace kestrune
