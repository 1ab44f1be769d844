#include "engine/skeleton/Skeleton.h"
#include "game/app/device/DeviceSettings.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/DragonLevelData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/gacha/GetEffectPopup.h"
#include "game/growth/StatItem.h"
#include "game/growth/dragons/DragonAbilityFrame.h"
#include "game/growth/dragons/DragonEquipPopup.h"
#include "game/growth/dragons/DragonFrame.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonItem.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/dragons/SpecialDragonEquipPopup.h"
#include "game/growth/dragons/SpecialDragonItem.h"
#include "game/growth/sword/DragonSwordEquipPopup.h"
#include "game/growth/sword/DragonSwordFrame.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/growth/sword/DragonSwordItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/ui/UIPopupMessage.h"
#include "tests/game/growth/GrowthTest.h"

namespace kestrune {

namespace {

using DragonWindowTest = GrowthTest;

TEST_F(DragonWindowTest, RelicsOpenByLevelAndANewSwordKeepsItsDotForOneOpening) {
  Set(user.PlayerLevel, 54);
  root->SetContentNew("DragonSword", true);
  DragonPopup& window = OpenDragon(DragonPopup::RelicTab);
  EXPECT_EQ(Toast(), Localized(100560, 55));
  EXPECT_TRUE(window.UnlockBtns[1]->IsShown() && window.SwordNewDot->IsShown());
  Set(user.PlayerLevel, 55);
  OpenDragon(DragonPopup::RelicTab);
  EXPECT_TRUE(window.RelicTicketObj->IsShown());
  EXPECT_FALSE(window.SwordNewDot->IsShown());

  Set(user.DragonSwordRuneDict, {{3, 0}});
  EXPECT_FALSE(OpenDragon(0).RuneNotice->IsShown());
  root->AddDragonSwordRune(3);
  EXPECT_TRUE(OpenDragon(0).RuneNotice->IsShown());
}

TEST_F(DragonWindowTest, FeedingTakesNoMoreThanTheLevelNeeds) {
  const int need = DragonFrame::GetLevelUpExp();
  Set(user.DragonFruit, need + 2);
  DragonFrame& frame = *OpenDragon(0).DragonFrame;
  frame.LevelUpBtn->Press();
  EXPECT_EQ(frame.LevelUpDirectCount->Text(), NumberText(need - 1));
  frame.LevelUpDirectBtn->Press();
  EXPECT_EQ(std::tuple(user.DragonLevel, user.DragonExp, user.DragonFruit), std::tuple(2, 0, 2));
  frame.LevelUpDirectBtn->Press();
  frame.LevelUpDirectBtn->Press();
  EXPECT_EQ(std::tuple(user.DragonLevel, user.DragonExp, user.DragonFruit), std::tuple(2, 2, 0));
  EXPECT_TRUE(hud->AssetDetailInfoPopup->object->IsShown());

  // A new table may ask for less experience than the dragon already has.
  Set(user.DragonExp, DragonFrame::GetLevelUpExp() + 5);
  frame.LevelUpDirectBtn->Press();
  EXPECT_EQ(std::tuple(user.DragonLevel, user.DragonExp, user.DragonFruit), std::tuple(3, 5, 0));
  Set(user.DragonLevel, 11);
  EXPECT_EQ(OpenDragon(0).DragonFrame->BonusStat->Text(), Localized(100153, 110));
}

TEST_F(DragonWindowTest, ADragonThatJoinsIsNewOnceAndTripsOpenPastThree) {
  user.DragonLevel = 9;
  user.HasEventDragon = {1, 1};
  Set(user.DragonFruit, 100000);
  DragonPopup& window = OpenDragon(0);
  window.DragonFrame->LevelUpDirectBtn->Press();
  EXPECT_TRUE(user.ContNewDic["DragonTrip"]);
  DragonItem& item = *window.DragonInfo->DragonItems.at(3);
  ASSERT_EQ(item.GetDragonIdx(), 1);
  EXPECT_TRUE(item.Dot->IsShown() && user.CanSetNewArenaDragon);
  item.Button->Press();
  EXPECT_TRUE(window.DragonEquipPopup->Dot->IsShown());
  item.Button->Press();
  EXPECT_FALSE(window.DragonEquipPopup->Dot->IsShown() || user.DragonList[1].IsNewDragon);
}

TEST_F(DragonWindowTest, NothingCoversANewDragon) {
  user.DragonLevel = 9;
  Set(user.DragonFruit, 100000);
  OpenDragon(0).DragonFrame->LevelUpDirectBtn->Press();
  Wait(1.6f);
  const auto celebrates = [this] {
    return std::pair(hud->LevelUpTextFx->object->IsShown(), hud->UIPopupMessage->object->IsShown());
  };
  EXPECT_EQ(celebrates(), std::pair(false, false));
  content.GetEffectPopup->CloseBtn->Press();
  Step();
  EXPECT_EQ(celebrates(), std::pair(true, true));
}

TEST_F(DragonWindowTest, AnEventDragonHasTheAdvantageThatItsCardNames) {
  constexpr int LastByLevel = 4;
  const auto growth = [](int dragon) {
    return DragonStats::AtLevel(dragon, 2).ATK - DragonStats::AtLevel(dragon, 1).ATK;
  };
  for (const TransformationDataContainer& dragon : root->TransformationData->DataList) {
    if (dragon.SpecialDragonIdx < 0) continue;
    EXPECT_NEAR(dragon.StatValue, (growth(dragon.DragonIdx) / growth(LastByLevel) - 1) * 100, 0.5) << dragon.DragonIdx;
  }
}

TEST_F(DragonWindowTest, OnlyAnOwnedDragonCanBeChosen) {
  Set(user.DragonLevel, 10);
  DragonPopup& window = OpenDragon(0);
  for (const auto [dragon, toast, inUse] : {std::tuple{2, 98004, 0}, {0, 98003, 0}, {1, 100099, 1}}) {
    window.DragonInfo->DragonItems[dragon]->Button->Press();
    window.DragonEquipPopup->EquipBtn->Press();
    EXPECT_EQ(Toast(), LocalizedText(toast));
    EXPECT_EQ(user.CurrDragonIdx, inUse);
    PressBack();
  }
  EXPECT_TRUE(IsOpen(content.DragonPopup) && window.DragonInfo->DragonItems[1]->Equipped->IsShown());
  EXPECT_EQ(Stacked(), 1);
}

TEST_F(DragonWindowTest, OnlyAnOwnedEventDragonCanBeChosen) {
  Set(user.HasEventDragon, {0, 1, 0});
  DragonPopup& window = OpenDragon(0);
  EXPECT_EQ(window.DragonInfo->DragonItems.size(), 6u);
  EXPECT_EQ(window.DragonInfo->DragonItems[0]->GetDragonIdx(), 7);
  window.SpecialDragonBtn->Press();
  SpecialDragonEquipPopup& popup = *window.SpecialDragonEquipPopup;
  ASSERT_EQ(popup.DragonItems.size(), 6u);
  popup.DragonItems[1]->Button->Press();
  popup.EquipBtn->Press();
  EXPECT_EQ(user.CurrDragonIdx, 0);
  popup.DragonItems[2]->Button->Press();
  popup.EquipBtn->Press();
  EXPECT_EQ(user.CurrDragonIdx, 7);
  EXPECT_TRUE(popup.DragonItems[2]->Equipped->IsShown());
}

TEST_F(DragonWindowTest, TheWayToADungeonLeadsBackToItsTab) {
  Set(user.Tutorial, Tutorial::PetSlot1);
  DragonPopup& window = OpenDragon(DragonPopup::AbilityTab);
  window.DragonAbilityFrame->GetPieBtn->Press();
  EXPECT_EQ(Toast(), LocalizedText(100001));
  Set(user.Tutorial, Tutorial::DragonPieDungeon);
  window.DragonAbilityFrame->GetPieBtn->Press();
  EXPECT_TRUE(IsOpen(content.DungeonListPopup) && !IsOpen(content.DragonPopup));
  PressBack();
  EXPECT_TRUE(window.DragonAbilityFrame->object->IsShownInTree());
}

TEST_F(DragonWindowTest, FiveStatsAndAWaitRaiseTheSword) {
  const SwordTrainingData& row = *root->GameData->GetTableDataByID<SwordTrainingData>(15);
  ASSERT_GT(row.LevelUpTime, 3600);
  user.DragonSwordLevel = 15;
  Set(user.DragonSkin, 6 * row.LevelUpPrice);
  DragonSwordInfo& sword = *OpenDragon(DragonPopup::SwordTab).DragonSwordInfo;
  for (const int stat : {0, 0, 1, 2, 3, 4}) {
    EXPECT_EQ(user.SwordLevelUpTime, "0");
    sword.StatButtons[stat]->Press();
    sword.StatUpgradeBtn->Press();
    sword.StatUpgradeBtn->Press();
    sword.ReSetSelect();
  }
  EXPECT_EQ(user.DragonSkin, row.LevelUpPrice);
  EXPECT_EQ(user.SwordLevelUpTime, In(row.LevelUpTime));
  for (const auto [seconds, text] :
       {std::pair{int(row.LevelUpTime) - 3600, "01h 00m"}, {1, "59m 59s"}, {3599, "00m 00s"}}) {
    Pass(seconds);
    EXPECT_EQ(sword.LevelUpTimeText->Text(), text);
  }
  EXPECT_EQ(user.DragonSwordLevel, 15);
  content.DragonPopup->CloseBtn->Press();
  Pass(1);
  Pass(1);
  EXPECT_EQ(user.DragonSwordLevel, 16);
  EXPECT_EQ(user.DragonSwordStat, std::vector<int>(5));

  DragonPopup& window = OpenDragon(DragonPopup::SwordTab);
  EXPECT_TRUE(sword.DragonSwordItems[1]->GetSwordObj->IsShown());
  EXPECT_EQ(window.DragonSwordFrame->StatItems[1]->CurrStat->Text(),
            FormatText("+{0}", root->GetBonusHPByDragonSword()));
}

TEST_F(DragonWindowTest, NoDotCallsForAnUpgradeAtTheHighestLevel) {
  Set(user.DragonFruit, 1);
  Set(user.DragonPie, 0);
  Set(user.DragonSwordStat, std::vector(5, 1));
  for (const bool isAtTop : {false, true}) {
    user.DragonLevel = isAtTop ? root->GameData->TableDataDic<DragonLevelData>().size() : 1;
    user.DragonSwordLevel = isAtTop ? root->GameData->TableDataDic<SwordTrainingData>().size() : 1;
    const DragonPopup& window = OpenDragon(0);
    Step();
    for (const Ref<Object>& dot :
         {window.DragonNotice, window.DragonFrame->LevelUpNoticeDot, window.SwordNotice, hud->DragonNotice})
      EXPECT_EQ(dot->IsShown(), !isAtTop) << dot->Name;
  }
}

TEST_F(DragonWindowTest, ASwordIsClaimedTakenUpAndLaidDown) {
  DragonPopup& window = OpenDragon(DragonPopup::SwordTab);
  DragonSwordEquipPopup& popup = *window.DragonSwordEquipPopup;
  const auto& items = window.DragonSwordInfo->DragonSwordItems;
  items[1]->Button->Press();
  popup.EquipBtn->Press();
  EXPECT_EQ(Toast(), LocalizedText(98004));
  popup.CloseBtn->Press();

  items[0]->Button->Press();
  EXPECT_TRUE(user.HasSword[0] && !IsOpen(window.DragonSwordEquipPopup));
  items[0]->Button->Press();
  EXPECT_TRUE(popup.Dot->IsShown());
  for (const auto [equipped, weapon, sprite] :
       {std::tuple{0, 600001, "sword_dragon_0"}, {-1, 500000, "sword_novice"}}) {
    popup.EquipBtn->Press();
    EXPECT_EQ(user.DragonSword, equipped);
    EXPECT_EQ(user.CustomizeDic.at(CustomizeType::Weapon), weapon);
    EXPECT_EQ(content.HeroPopup->Preview().SpriteIn("sword"), sprite);
  }

  // A sword from an event stands first in the list.
  Set(user.HasEventSword[0], 1);
  OpenDragon(DragonPopup::SwordTab);
  for (int tap = 0; tap < 2; ++tap) items[0]->Button->Press();
  popup.EquipBtn->Press();
  EXPECT_EQ(user.DragonSword, 4);
}

}  // namespace

}  // namespace kestrune
