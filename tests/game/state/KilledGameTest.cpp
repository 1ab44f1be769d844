#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "harness/BootedGame.h"
#include "server/TestControl.h"

namespace kestrune {
namespace {

TEST(KilledGame, ComesBackWithWhatTheAutosaveHasSent) {
  std::optional<World> world(std::in_place);
  BootedGame game;
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"AUTOSAVETIME", 3}}));
  const auto start = []() -> Root& {
    BootedGame::Start();
    EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
    return *Root::Instance();
  };

  Root& before = start();
  before.AddTowerCoin(777);
  before.AddCoworkerCard(23, 5);
  const int power = before.GetAllCombatPower();
  const SaveManager& saves = *before.SaveManger;
  ASSERT_TRUE(BootedGame::RunUntil([&] {
    return !saves.ChangedAssetTypes.Contains(Item::TowerCoin) &&
           !saves.ChangedDataTypes.Contains(UserData::DataType::Coworker);
  }));

  world.emplace();
  const Root& after = start();
  EXPECT_EQ(after.UserData->TowerCoin, 777);
  EXPECT_EQ(after.UserData->CoworkerDic.at(23).Exp, 4);
  EXPECT_EQ(after.GetAllCombatPower(), power);
  world.reset();
}

}  // namespace
}  // namespace kestrune
