#include "engine/scene/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/arena/StageRankPopup.h"
#include "game/battle/stage/UIDropFarmingItem.h"
#include "game/hud/effects/KillEvent.h"
#include "game/modes/DungeonListPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/events/RouletteBoard.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/RewardItem.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/information/CoworkerInformation.h"
#include "game/ui/information/InformationPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {
namespace {

class RewardWindowTest : public ItemWindowsTest {
 protected:
  std::vector<ItemData> Grant(std::vector<int> keys, int count = 1) {
    std::vector<ItemData> rewards;
    for (const int key : keys) root->SetRewardItemDatas(key, count, rewards);
    return rewards;
  }
  std::vector<ItemData> Gold(int lines) { return Grant(std::vector(lines, 300001)); }
  void Open(const std::vector<ItemData>& rewards, bool waitForAnimDone = false) {
    window.object->Show();
    window.InitializeItemList(rewards, waitForAnimDone);
  }
  int Revealed() {
    return int(std::ranges::count_if(window.Items, [](auto& item) { return item->object->IsShown(); }));
  }
  std::vector<Ref<Object>> Flying() {
    std::vector<Ref<Object>> icons;
    hud->HUDObj->ForEachInChildren<UIDropFarmingItem>([&](auto& icon) { icons.push_back(icon.object); });
    return icons;
  }

  RewardWindow& window = *hud->RewardWindow;
};

TEST_F(RewardWindowTest, RevealsOneAfterTheOtherWhileTheGameStandsStill) {
  Time::SetScale(0);
  std::vector<ItemData> rewards = Gold(3);
  rewards[0].Count = 1000;
  rewards[1].Count = 1001.9;
  rewards[2].Count = 0;
  Open(rewards);
  Wait(0.2f);
  EXPECT_EQ(Revealed(), 0);
  Wait(0.12f);
  EXPECT_EQ(Revealed(), 1);
  const Vec3 place = window.Items[0]->object->LocalPosition();
  Wait(0.3f);
  EXPECT_EQ(Revealed(), 3);
  EXPECT_EQ(window.Items[0]->object->LocalPosition(), place);
  EXPECT_EQ(window.Items[0]->ItemCount->Text(), "1000");
  EXPECT_EQ(window.Items[1]->ItemCount->Text(), "1,001");
  EXPECT_EQ(window.Items[2]->ItemCount->Text(), "");
}

TEST_F(RewardWindowTest, WhatIsGivenIsSavedInTheSameFrame) {
  content.ActivateStageRankPopup();
  content.ActivateNewMap();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.StageRankPopup) && IsOpen(content.NewMapQuestPopup); }));
  const std::pair<const char*, std::function<void()>> gifts[] = {
      {"ranks", [this] { content.StageRankPopup->RubyButton->Press(); }},
      {"chapters", [this] { content.NewMapQuestPopup->RubyButton->Press(); }},
      {"kills", [this] { hud->EnemyKillEvent->Activate(300); }},
      {"roulette", [] { RouletteRolls::Settle(1); }},
      {"rewards", [this] { Open(Gold(1)); }}};
  const auto& unsaved = root->SaveManger->ChangedAssetTypes;
  for (const auto& [name, give] : gifts) {
    give();
    EXPECT_FALSE(unsaved.IsEmpty()) << name;
    Step();
    EXPECT_TRUE(unsaved.IsEmpty()) << name;
  }
}

TEST_F(RewardWindowTest, ScrollsFromElevenRewardsOn) {
  for (const int count : {11, 10, 40, 1}) {
    Open(Gold(count));
    Wait(0.1f);
    EXPECT_EQ(int(window.Items.size()), count);
    EXPECT_EQ(window.RewardScroll->Content->Height() == (count <= 5 ? 200 : 340), count <= 10);
    EXPECT_EQ(window.RewardScroll->Offset(), Vec2{});
    window.RewardScroll->SetVerticalPosition(0);
    window.CloseBtn->Press();
  }
}

TEST_F(RewardWindowTest, MayRefuseToCloseDuringTheReveal) {
  for (const bool byTutorial : {false, true}) {
    root->IsOnTutorial = byTutorial;
    Open(Gold(2), !byTutorial);
    window.OnBackButtonPressed();
    EXPECT_TRUE(window.object->IsShown());
    EXPECT_EQ(Stacked(), 1);
    // The whole screen is hidden for a moment.
    hud->object->Hide();
    hud->object->Show();
    Wait(1);
    Tap(window.CloseBtn);
    EXPECT_FALSE(window.object->IsShown());
    EXPECT_EQ(Stacked(), 0);
  }
}

TEST_F(RewardWindowTest, EachKindFliesToItsButtonAndIsGoneThen) {
  const std::pair<int, Ref<Button>> cases[] = {
      {300001, hud->ShopButton},         {300006, hud->DragonButton},  {300010, hud->DragonButton},
      {300011, hud->DungeonButton},      {300015, hud->DungeonButton}, {300016, hud->ShopButton},
      {300020, hud->TownButton},         {300029, hud->TownButton},    {300030, hud->HeroButton},
      {300044, hud->EquipmentBoxButton}, {500001, hud->HeroButton},    {700008, hud->DragonButton},
      {750003, hud->HeroButton},         {800003, hud->HeroButton},
  };
  for (const auto& [key, button] : cases) {
    std::vector<ItemData> rewards = Grant({key, 300001});
    rewards.at(1).IsDish = true;
    Open(rewards);
    Wait(0.6f);
    window.CloseBtn->Press();
    ASSERT_EQ(Flying().size(), 1u) << key;
    const Ref<Object> icon = Flying()[0];
    Wait(1.1f);
    EXPECT_LT(Distance(Vec2(icon->WorldPosition()), Vec2(button->object->WorldPosition())), 0.6f) << key;
    EXPECT_TRUE(Flying().empty());
  }
}

TEST_F(RewardWindowTest, TheDungeonListShowsItsOwnButtons) {
  MakeWindows();
  root->UserData->CurrDragonIdx = 1;
  hud->UpdateDragonButtonIcon();
  content.object->Show();
  content.ActivateDungeon({}, false);
  const Ref<Object> shop = content.DungeonListPopup->ShopBtn->object;
  Open(Grant({300012}));
  Wait(0.5f);
  window.CloseBtn->Press();
  EXPECT_TRUE(shop->IsShownInTree());
  EXPECT_EQ(content.DungeonListPopup->DragonIcon->Sprite, Sprite::Find("icon_main_dragon_transform_1"));
  Wait(1.08f);
  EXPECT_GT(shop->LocalScale().x, 1);
}

TEST_F(RewardWindowTest, ActionsThatFollowTheWindowRunOnce) {
  std::string ran;
  OnScreen::AfterRewards([&] { ran += "medal "; });
  window.OnCloseEvent = [&] { ran += "stage "; };
  for (int i = 0; i < 2; ++i) {
    OnScreen::ShowRewards(Gold(1));
    window.CloseBtn->Press();
  }
  EXPECT_EQ(ran, "stage medal ");
}

TEST_F(RewardWindowTest, AnEmptyListHoldsNobodyUp) {
  int ran = 0;
  window.OnCloseEvent = [&] { ++ran; };
  Open({});
  EXPECT_EQ(ran, 1);
  EXPECT_FALSE(window.object->IsShown());
  EXPECT_EQ(Stacked(), 0);
  window.OnCloseEvent = [&] { ++ran; };
  Wait(0.1f);
  EXPECT_EQ(ran, 2) << "set after the list was given";

  Open(Gold(1));
  Open({});
  EXPECT_TRUE(window.object->IsShown());
}

TEST_F(RewardWindowTest, ASecondListJoinsTheRunningReveal) {
  Open(Grant({300001, 300001, 300001}, 7), true);
  Wait(0.3f);
  Open(Grant({300002, 300002}, 9));
  EXPECT_EQ(Revealed(), 1);
  window.CloseBtn->Press();
  Wait(1);
  std::string counts;
  for (const Ref<RewardItem>& item : window.Items) counts += item->ItemCount->Text();
  EXPECT_EQ(counts, "77799");
  EXPECT_EQ(Stacked(), 1);
}

TEST_F(RewardWindowTest, AReusedItemTellsAboutItsNewReward) {
  for (const int key : {300001, 750003}) {
    Open(Grant({key}));
    Wait(0.5f);
  }
  Tap(window.Items.at(0));
  EXPECT_TRUE(hud->InformationPopup->CoworkerInfo->object->IsShownInTree());
  EXPECT_EQ(Stacked(), 2);
}

}  // namespace
}  // namespace kestrune
