#include <numeric>

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/FarmingPopup.h"
#include "game/battle/stage/drops/DropCoin.h"
#include "game/battle/stage/drops/DropItemBox.h"
#include "game/battle/stage/drops/LandingItem.h"
#include "game/battle/stage/drops/SectionCoin.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/data/GameData.h"
#include "game/data/records/DropFarmingData.h"
#include "game/data/records/TempleBuffData.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

class DropsTest : public StageTest {
 protected:
  DropsTest() {
    Start(0, 1);
    spot = hero->object->WorldPosition();
    user.DroppedItemList.clear();
  }
  // Counts the drops of this kind on the field, and takes them away.
  template <class Kind>
  int Sweep() {
    std::vector<Ref<Object>> found;
    world.ForEach<Kind>([&](Kind& item) { found.push_back(item.object); });
    for (const Ref<Object>& item : found) PoolManager::Instance()->Restore(item);
    stage->dropItems.clear();
    return int(found.size());
  }
  Ref<DropCoin> DropOneCoin(double amount, bool forDungeon = false) {
    const std::size_t before = stage->dropItems.size();
    while (stage->dropItems.size() == before) stage->AddDropCoin(spot, amount, forDungeon);
    return stage->dropItems.back()->Get<DropCoin>();
  }

  Vec3 spot;
};

TEST_F(DropsTest, CoinsPotionsAndBoxesDropAtTheirRates) {
  int coins = 0;
  for (int i = 0; i < 2000; ++i) {
    stage->AddDropCoin(spot, 1, true);
    coins += Sweep<DropCoin>();
  }
  for (int i = 0; i < 20000; ++i) stage->AddDropItem(spot);
  EXPECT_NEAR(coins, 1400, 65);
  EXPECT_NEAR(Sweep<DropPotion>(), 404, 60);
  EXPECT_NEAR(Sweep<DropItemBox>(), 202, 45);
}

TEST_F(DropsTest, ACoinLooksLikeItsWorthAndPaysItsWholePartOnce) {
  const double gold = user.Gold;
  for (const auto& [amount, sprite] :
       {std::pair(999.0, "icon_coin_bronze"), {1999.9, "icon_coin_silver"}, {2000.0, "icon_coin"}})
    EXPECT_EQ(DropOneCoin(amount)->Spr->Sprite->name, sprite);
  DropOneCoin(70, true)->DoDissaperAfterTime(0.7f);
  Wait(12);
  EXPECT_EQ(user.Gold - gold, 999 + 1999 + 2000);
  EXPECT_EQ(overlay.DungeonGoldEarning, 70);
  EXPECT_TRUE(stage->dropItems.empty());
}

TEST_F(DropsTest, TheTemplesCardsRaiseCoinsAndTheAttackOfCompanions) {
  constexpr int CoworkerCard = 6, GoldCard = 7, Grade = 3;
  const TempleBuffData& row = *Root::Instance()->GameData->GetTableDataByID<TempleBuffData>(Grade);
  const double plainAttack = stage->AddFollower(0, 1, 1, 0)->MaxAtkPower, heroAttack = hero->MaxAtkPower;
  user.TempleCard = {GoldCard, CoworkerCard, GoldCard, -1, -1, -1};
  user.TempleCardGrade.assign(6, Grade);
  SaveManager::AddChangedDataType(UserData::DataType::Temple);

  EXPECT_EQ(DropOneCoin(1000)->Amount, 1000 + 2 * 10 * row.Gold);
  const Ref<Player> follower = stage->AddFollower(0, 2, 1, 0);
  follower->UpdatePlayerData(1);
  EXPECT_NEAR(follower->MinAtkPower / plainAttack, 1 + row.CoworkerDmg / 100, 1e-5);
  hero->ApplyPlayerBonusStat();
  EXPECT_EQ(hero->MaxAtkPower, heroAttack);
}

TEST_F(DropsTest, LootIsPaidAsItFellThoughItsObjectIsUsedAgainOrTheStageIsLeft) {
  const Ref<DropFarmingItem> first = stage->AddDropFarmingItem(spot, Item::Dia);
  first->SetAmount(7);
  ASSERT_TRUE(WaitUntil([&] { return !first->object->IsShown(); }));
  EXPECT_EQ(stage->AddDropFarmingItem(spot, Item::Wood), first);
  Wait(1.9f);
  stage->object->Destroy();
  Wait(3);
  EXPECT_EQ(user.DroppedItemList, (std::map<Item, int>{{Item::Dia, 7}, {Item::Wood, 1}}));
}

TEST_F(DropsTest, TheFirstPieceOfLootLightsItsButton) {
  SaveManager::SetValue(user.Tutorial, Tutorial::Stat, UserData::DataType::Quest);
  stage->AddDropFarmingItem(spot, Item::Dia);
  Wait(3);
  EXPECT_TRUE(root->HUD->FarmingNotice->IsShown());
}

TEST_F(DropsTest, TheThiefDropsOnlyWhatThePlayerKnows) {
  SaveManager::SetValue(user.Tutorial, Tutorial::EquipmentBox, UserData::DataType::Quest);
  stage->SpawnOneEnemy(stage->EnemyPrefab, 1020, spot)->KillSelf();
  Wait(3);
  EXPECT_EQ(user.DroppedItemList.size(), 2u);
  EXPECT_TRUE(user.DroppedItemList.contains(Item::Gold) && user.DroppedItemList.contains(Item::TrainingCoin));
}

TEST_F(DropsTest, AChestOpensOnceForFourItemsAndAPotion) {
  hero->EntireHP = 1001;
  hero->HP = 1;
  const Ref<StageBox> chest = stage->SpawnBox(spot);
  Wait(0.4f);
  chest->DropItems();
  EXPECT_EQ(stage->dropItems.size(), 4u);
  const int thrown = std::accumulate(stage->dropItems.begin(), stage->dropItems.end(), 0,
                                     [](int sum, const Ref<DropItem>& item) { return sum + item->Amount; });
  Wait(4);
  int paid = 0;
  for (const auto& [item, count] : user.DroppedItemList) paid += count;
  EXPECT_EQ(paid, thrown);
  EXPECT_EQ(hero->HP, 501);
}

TEST_F(DropsTest, AMimicChestTurnsIntoAnEnemy) {
  const Ref<Object> chest = Template::Find("Drop/MimicChest")->Make(stage->object);
  chest->SetWorldPosition(spot);
  Wait(0.7f);
  EXPECT_FALSE(chest);
  EXPECT_EQ(stage->CurrentSection()->EnemyList.at(0)->CData->ID, 28);
  EXPECT_TRUE(stage->dropItems.empty());
}

TEST_F(DropsTest, AMagnetPullsAllButOtherMagnets) {
  const float speed = hero->MoveSpeed;
  stage->AddDungeonSpeedItem(spot + Vec3(20, 0));
  stage->AddDungeonMagnetItem(spot + Vec3(8, 0));
  Wait(0.6f);
  stage->AddDungeonMagnetItem(spot);
  Wait(2);
  ASSERT_EQ(stage->dropItems.size(), 1u);
  EXPECT_TRUE(stage->dropItems[0]->Get<DungeonMagnetItem>());
  EXPECT_FLOAT_EQ(hero->MoveSpeed, speed * 1.5f);
}

TEST_F(DropsTest, ASectionCoinPaysTheHeroAloneAlsoBehindAHiddenScreen) {
  constexpr int GoldCard = 7, HighestGrade = 7;
  user.TempleCard.assign(6, GoldCard);
  user.TempleCardGrade.assign(6, HighestGrade);
  SaveManager::AddChangedDataType(UserData::DataType::Temple);
  for (const bool screenShown : {true, false}) {
    root->HUD->HUDObj->SetShown(screenShown);
    const Ref<SectionCoin> coin = Section(2).StartSectionCoinList.at(0);
    const double gold = user.Gold;
    coin->object->SetWorldPosition(Section(1).EnemyList.at(0)->object->WorldPosition());
    Wait(0.1f);
    EXPECT_TRUE(coin->object->IsShown());
    coin->object->SetWorldPosition(spot);
    Wait(2);
    EXPECT_NEAR(user.Gold - gold, 3.4 * 1249.5, 3.4 * 249.5 + 1);
    EXPECT_EQ(std::ranges::count(Section(2).StartSectionCoinList, coin) +
                  std::ranges::count(Section(2).SectionCoinList, coin),
              0);
  }
}

TEST_F(DropsTest, TheLootWindowPaysTheTallyOnce) {
  ContentUI& content = ContentUI::Instance();
  content.CreateMainWindows();
  ASSERT_TRUE(WaitUntil([&] {
    Tasks::WaitForWorkers();
    return !content.IsMakingWindows();
  }));
  root->AddDroppedItem(Item::Dia, 12);
  root->AddDroppedItem(Item::Wood, 3);
  const auto before = std::pair(user.Dia, user.Wood);
  content.object->Show();
  content.ActivateFarmingPopup();
  content.ActivateFarmingPopup();
  EXPECT_EQ(content.FarmingPopup->Content->Children().size(), 2u);
  content.FarmingPopup->GetButton->Press();
  content.FarmingPopup->GetButton->Press();
  EXPECT_EQ(std::pair(user.Dia, user.Wood), std::pair(before.first + 12, before.second + 3));
  EXPECT_TRUE(user.DroppedItemList.empty() && !IsOpen(content.FarmingPopup));
}

}  // namespace

}  // namespace kestrune
