#include <gmock/gmock.h>

#include "game/net/requests/PlayerRankData.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using Topic = UserData::DataType;

class ChangesTest : public GameTest {
 protected:
  ChangesTest() { saves.ClearChangedDataTypes(); }

  UserData& user = *root->UserData;
  SaveManager& saves = *root->SaveManger;
};

TEST_F(ChangesTest, MarksKeepTheOrderOfTheFirstChange) {
  for (const Topic topic : {Topic::Farm, Topic::Item, Topic::Property, Topic::Farm, Topic::Account})
    SaveManager::SetValue(user.FarmExp, 0, topic);
  SaveManager::RemoveFromList(user.CustomizeItems, 1, Topic::Customize);
  EXPECT_THAT(saves.ChangedDataTypes.List(), ElementsAre(Topic::Farm, Topic::Property, Topic::Customize));

  user.DataInit = false;
  SaveManager::SetAssetEncrypted(user.Wood, 9, Item::Wood);
  user.DataInit = true;
  for (const Item item : {Item::ClassUpTicket, Item::Gold, Item::ClassUpTicket}) SaveManager::AddChangedAssetType(item);
  EXPECT_EQ(user.Wood, 9);
  EXPECT_THAT(saves.ChangedAssetTypes.List(), ElementsAre(Item::ClassUpTicket, Item::Gold));
}

TEST_F(ChangesTest, OfTwoLikeAnimalsTheHarvestedOneGoes) {
  user.AnimalDatas = {{.AnimalType = 1}, {.AnimalType = 2}, {.AnimalType = 1}};
  SaveManager::RemoveFromList(user.AnimalDatas, user.AnimalDatas[2], Topic::Farm);
  ASSERT_THAT(user.AnimalDatas, SizeIs(2));
  EXPECT_EQ(user.AnimalDatas[0].AnimalType, 1);
}

TEST_F(ChangesTest, BlocksAUserOnce) {
  EXPECT_FALSE(user.RemoveBlockedUser(5));
  EXPECT_THAT(saves.ChangedDataTypes.List(), IsEmpty());
  for (const int account : {5, 6, 5}) user.AddBlockedUser({account, "Troll"});
  EXPECT_TRUE(user.RemoveBlockedUser(5));
  EXPECT_FALSE(user.IsUserBlocked(5));
  EXPECT_TRUE(user.IsUserBlocked(6));
  EXPECT_THAT(saves.ChangedDataTypes.List(), ElementsAre(Topic::BlockedUser));
}

TEST_F(ChangesTest, RemembersTheLastTwentyOpponents) {
  PVPPlayerData enemy;
  enemy.AccountID = "1";
  enemy.IsDummyData = true;
  user.AddPVPRecord(enemy, true);
  EXPECT_THAT(saves.ChangedDataTypes.List(), IsEmpty());

  enemy.IsDummyData = false;
  for (int account = 1; account <= 21; ++account) {
    enemy.AccountID = std::to_string(account);
    user.AddPVPRecord(enemy, false);
  }
  EXPECT_TRUE(user.CanPVPBattle("1"));
  root->TimeManager->NowTime += 1799;
  EXPECT_FALSE(user.CanPVPBattle("2"));
  ++root->TimeManager->NowTime;
  EXPECT_TRUE(user.CanPVPBattle("2"));

  enemy.AccountID = "9";
  user.AddPVPRecord(enemy, true);
  EXPECT_THAT(user.PVPRecords, SizeIs(20));
  EXPECT_EQ(user.GetPVPRecord("9"), &user.PVPRecords.front());
  EXPECT_EQ(user.PVPRecords.front().Win, 1);
  EXPECT_FALSE(user.CanPVPBattle("9"));
  EXPECT_EQ(user.GetPVPRecord("nobody"), nullptr);
  EXPECT_THAT(saves.ChangedDataTypes.List(), ElementsAre(Topic::PVPRecords));
}

}  // namespace
}  // namespace kestrune
