#include "engine/skeleton/Skeleton.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/PromotionData.h"
#include "game/growth/StatTexts.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/growth/hero/CharStatInfoItem.h"
#include "game/growth/hero/CharacterFrame.h"
#include "game/growth/hero/ClassSkillItem.h"
#include "game/growth/hero/ClassTreePopup.h"
#include "game/growth/hero/ClassUpPopup.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/hero/PromotionPopup.h"
#include "game/growth/hero/classes/ClassInfoPopup.h"
#include "game/growth/hero/classes/ClassTreeItem.h"
#include "game/growth/hero/classes/ClassUpItem.h"
#include "game/growth/hero/promotion/PromotionCondItem.h"
#include "game/growth/hero/promotion/PromotionUpgradePopup.h"
#include "game/growth/hero/promotion/Ranks.h"
#include "game/rules/PromotionMissions.h"
#include "tests/game/growth/GrowthTest.h"

namespace kestrune {

namespace {

using HeroWindowTest = GrowthTest;

TEST_F(HeroWindowTest, EachTabOpensAtItsStep) {
  for (const auto [tab, step] : {std::pair{1, 9}, {2, 9}, {3, 14}, {4, 15}, {5, 6}}) {
    Set(user.Tutorial, Tutorial(step - 1));
    HeroPopup& window = OpenHero(tab);
    EXPECT_TRUE(window.UnlockBtns[tab - 1]->IsShown() && IsOpen(window.CharacterFrame)) << tab;
    EXPECT_EQ(Toast(), LocalizedText(100001));
    Set(user.Tutorial, Tutorial(step));
    OpenHero(tab);
    EXPECT_FALSE(window.UnlockBtns[tab - 1]->IsShown() || IsOpen(window.CharacterFrame)) << tab;
    EXPECT_EQ(SpriteOf(window.CategoryBtns[tab]), "ui_popup_btn_tap_select");
  }
}

TEST_F(HeroWindowTest, EachTabHasRoomForItsText) {
  const auto expectRoom = [](Label& text) {
    EXPECT_LE(text.PreferredSize().x, Rect::Of(*text.object).Width()) << text.Text();
  };
  for (GrowthWindow* window : std::initializer_list<GrowthWindow*>{&OpenHero(), &OpenDragon(0)}) {
    Step();
    for (const Ref<Button>& tab : window->CategoryBtns) expectRoom(*tab->object->GetInChildren<Label>());
    const Tutorial reached = std::exchange(root->UserData->Tutorial, Tutorial::Start);
    window->CheckUnlock();
    Step();
    for (const Ref<Label>& lock : window->UnlockText)
      if (lock->object->IsShownInTree()) expectRoom(*lock);
    root->UserData->Tutorial = reached;
  }
}

TEST_F(HeroWindowTest, AnOpenWindowFollowsTheExperienceThatTheBattleBrings) {
  Set(user.PlayerLevel, 14);
  HeroPopup& window = OpenHero();
  hud->UpdateExp(5);
  EXPECT_EQ(window.ExpText->Text(), hud->ExpText->Text());
  const auto texts = [&] {
    return window.CombatPower->Text() + " " + window.CharacterFrame->StatItems[1]->Stat->Text();
  };
  const std::string before = texts();
  hud->UpdateExp(hud->GetMaxExp());
  const std::string after = texts();
  OpenHero();
  EXPECT_EQ(after, texts());
  EXPECT_NE(after, before);

  // The level of the first change of class.
  Set(user.PlayerLevel, 14);
  Set(user.Promotion, HighestRank());
  OpenHero(HeroPopup::PromotionTab);
  EXPECT_EQ(SpriteOf(window.PromotionInfo->ClassUpBtn), "ui_cha_gray_btn");
  EXPECT_FALSE(window.PromoteNotice->IsShown());
  hud->UpdateExp(hud->GetMaxExp());
  EXPECT_EQ(SpriteOf(window.PromotionInfo->ClassUpBtn), "ui_cha_blue_btn");
  EXPECT_TRUE(window.PromoteNotice->IsShown());
}

TEST_F(HeroWindowTest, WhatIsNewHasItsOwnDotOnce) {
  root->AddHeroSkillCard(0, 9);
  root->SetContentNew("SkillSlot", true);
  HeroPopup& window = OpenHero();
  EXPECT_TRUE(window.SkillNewDot->IsShown());
  EXPECT_FALSE(window.SkillNotice->IsShown() || user.ContNewDic.at("SkillSlot"));
  OpenHero();
  EXPECT_FALSE(window.SkillNewDot->IsShown());
  EXPECT_TRUE(window.SkillNotice->IsShown());
}

TEST_F(HeroWindowTest, TheEquipmentDotNeedsAnEmptySlotOrAStrictlyBetterPiece) {
  user.ItemBox = 0;
  Set(user.Tutorial, Tutorial::EquipmentBox);
  EXPECT_FALSE(OpenHero().EquipmentNotice->IsShown());
  const Held<Equipment> worn = root->AddEquipment(0), spare = root->AddEquipment(0);
  for (const auto& piece : {worn, spare}) piece->ATKStat = piece->HPStat = piece->DEFStat = 0;
  MarkAll();
  EXPECT_TRUE(OpenHero().EquipmentNotice->IsShown());
  Set(user.EquippedList[0], worn->ID);
  EXPECT_FALSE(OpenHero().EquipmentNotice->IsShown());
  Set(spare->HPStat, 1);
  content.HeroPopup->CheckEquipmentNotice();
  Step();
  EXPECT_TRUE(content.HeroPopup->EquipmentNotice->IsShown());
}

TEST_F(HeroWindowTest, ThePowerCountsUpInTheLargestStepsThatFit) {
  HeroPopup& window = OpenHero();
  window.CombatPowerAnim(1000, 12345);
  std::string seen = window.CombatPower->Text();
  for (int frame = 0; frame < 10; ++frame) {
    Step();
    seen += " " + window.CombatPower->Text();
  }
  EXPECT_EQ(seen, FormatText("11,000 12,000 12,100 12,200 12,300 12,310 12,320 12,330 12,340 12,350 {0:N0}",
                             root->GetAllCombatPower()));

  // After a year, one point of training can bring millions.
  window.CombatPowerAnim(3'000'000'000, 3'012'000'000);
  for (int frame = 0; frame < 3; ++frame) Step();
  EXPECT_EQ(window.CombatPower->Text(), FormatText("{0:N0}", root->GetAllCombatPower()));
}

TEST_F(HeroWindowTest, ClosingItEndsTheStatTutorial) {
  Set(user.Tutorial, Tutorial::Stat);
  root->IsOnTutorial = true;
  OpenHero().CloseBtn->Press();
  EXPECT_FALSE(root->IsOnTutorial);
}

TEST_F(HeroWindowTest, AnotherPlayersStatsOweNothingToOurs) {
  user.DragonList[0].DragonTrainingLevel = 5;
  user.DragonSwordLevel = 3;
  Set(user.DragonSwordStat, {0, 0, 1, 0, 0});
  OpenHero().CharacterStatBtn->Press();
  ASSERT_TRUE(WaitFor([this] { return IsOpen(content.HeroStatPopup); }));
  HeroStatPopup& stats = *content.HeroStatPopup;
  // The sword gives 1, 2, 3 attack and 10, 20, 30 hit points.
  EXPECT_EQ(stats.PVPATK_NORMAL->Text(), "6");
  EXPECT_EQ(stats.PVPHP_NORMAL->Text(), "30");
  EXPECT_GT(std::stoi(stats.DragonATK->Text()), 50);

  content.ActivateOtherHeroStat({2.5, 3.5, 1e300, 5, 150}, DragonStats::AtLevel(0, 1));
  EXPECT_EQ(stats.ATK->Text() + " " + stats.HP->Text() + " " + stats.CRIDamage->Text() + " " + stats.PVPATK->Text(),
            "2 4 150.00% 0%");
  EXPECT_EQ(stats.DragonATK->Text(), "50");
  EXPECT_FALSE(stats.PVPATK_NORMAL->object->IsShownInTree());
}

// The first rank asks for level 10, box level 2 and section 10.
TEST_F(HeroWindowTest, EachMissionPaysOnce) {
  user.PlayerLevel = 10;
  user.CurrentStage = user.CurrentSection = 0;
  Set(user.BoxLevel, 2);
  const std::int64_t rubies = user.Dia;
  PromotionPopup& ranks = *OpenHero(HeroPopup::PromotionTab).PromotionFrame;
  for (const int mission : {0, 0, 2}) ranks.PromotionCondItems[mission]->Button->Press();
  ranks.PromoBtn->Press();
  EXPECT_EQ(user.Dia - rubies, 100);
  EXPECT_EQ(user.Promotion, 0);

  Set(user.CurrentStage, 1);
  ranks.PromoBtn->Press();
  ranks.PromoBtn->Press();
  EXPECT_EQ(user.Dia - rubies, 300);
  EXPECT_EQ(user.Promotion, 1);
  EXPECT_EQ(user.PromoMissionCleared, std::vector<bool>(3));
  EXPECT_TRUE(IsOpen(ranks.UpgradePopup));
}

TEST_F(HeroWindowTest, DungeonMissionsWantTheirGoalPassedAndOthersReached) {
  user.DungeonLevel[0] = 5;
  Set(user.DragonLevel, 10);
  EXPECT_FALSE(IsMissionMet(RankRow(2), 0));
  EXPECT_TRUE(IsMissionMet(RankRow(2), 1));
  Set(user.Promotion, 2);
  EXPECT_TRUE(root->HasClearablePromotion());
  Set(user.DungeonLevel[0], 6);
  EXPECT_TRUE(IsMissionMet(RankRow(2), 0));

  // The training of any dragon counts.
  Set(user.DragonList[1].DragonTrainingLevel, 5);
  EXPECT_TRUE(IsMissionMet(RankRow(5), 1));
}

TEST_F(HeroWindowTest, TheHighestRankHasNoWindowAndNoMissions) {
  user.Promotion = HighestRank() - 1;
  user.PlayerLevel = 100;
  user.DragonSwordLevel = 60;
  Set(user.CurrentStage, 32);
  PromotionPopup& ranks = *OpenHero(HeroPopup::PromotionTab).PromotionFrame;
  ranks.PromoBtn->Press();
  const std::int64_t rubies = user.Dia;
  ranks.PromoBtn->Press();
  ranks.PromotionCondItems[0]->Button->Press();
  EXPECT_EQ(user.Promotion, HighestRank());
  EXPECT_EQ(user.Dia, rubies);
  EXPECT_TRUE(ranks.MaxPromotion->IsShown());
  EXPECT_FALSE(IsOpen(ranks.UpgradePopup));
}

TEST_F(HeroWindowTest, TheClassPanelShowsTheWayToTheNextClass) {
  const struct {
    HeroClass heroClass;
    int level;
    const char* percent;
    int toast;
  } cases[] = {{HeroClass::Novice, 14, " 93%", 100006},
               {HeroClass::Berserker, 105, " 50%", 100006},
               {HeroClass::Crusader, 130, " 100%", 100026}};
  for (const auto& one : cases) {
    user.HeroClass = one.heroClass;
    Set(user.PlayerLevel, one.level);
    PromotionInfo& panel = *OpenHero(HeroPopup::PromotionTab).PromotionInfo;
    panel.ClassUpBtn->Press();
    EXPECT_EQ(panel.LevelPercent->Text(), one.percent);
    EXPECT_EQ(Toast(), LocalizedText(one.toast));
    EXPECT_EQ(panel.AfterClass->IsShown(), one.heroClass != HeroClass::Crusader);
    EXPECT_FALSE(panel.NextClassBtn->object->IsShown());
  }

  Set(user.HeroClass, HeroClass::Adventurer);
  PromotionInfo& panel = *OpenHero(HeroPopup::PromotionTab).PromotionInfo;
  Wait(4);
  panel.PrevClassBtn->Press();
  Wait(4.8f);
  EXPECT_EQ(panel.NextClassText->Text(), "Wizard");
  Wait(0.4f);
  EXPECT_EQ(panel.NextClassText->Text(), "Warrior");
}

TEST_F(HeroWindowTest, AClassChangeIsDoneAtThePressAndOnlyOnce) {
  user.HeroClass = HeroClass::Adventurer;
  Set(user.PlayerLevel, 30);
  HeroPopup& window = OpenHero(HeroPopup::PromotionTab);
  window.PromotionInfo->ClassUpBtn->Press();
  ClassUpPopup& popup = *content.ClassUpPopup;
  popup.ClassChangeBtn->Press();
  EXPECT_EQ(Toast(), LocalizedText(100135));

  popup.ClassUpItems[1]->Button->Press();
  popup.ClassChangeBtn->Press();
  popup.ClassChangeNoticeBtn->Press();
  popup.ClassChangeNoticeBtn->Press();
  EXPECT_EQ(user.HeroClass, HeroClass::Wizard);
  EXPECT_EQ(user.CustomizeSet, (std::vector{1, 4}));
  EXPECT_EQ(user.CustomizeDic.at(CustomizeType::Armor), 502003);
  EXPECT_EQ(window.Preview().SpriteIn("body"), "armor_wizard");
  EXPECT_EQ(window.PromotionInfo->CurrClassText->Text(), "Wizard");
  PressBack();
  EXPECT_TRUE(IsOpen(content.ClassUpPopup));

  Wait(6.5f);
  PressBack();
  Wait(1);
  EXPECT_FALSE(IsOpen(content.ClassUpPopup));
  EXPECT_TRUE(IsOpen(content.HeroPopup));
}

TEST_F(HeroWindowTest, TheTreeLightsTheWayToTheHerosClass) {
  Set(user.HeroClass, HeroClass::Battlemage);
  OpenHero(HeroPopup::PromotionTab).PromotionInfo->ClassTreeBtn->Press();
  Ref<ClassTreePopup> tree;
  ASSERT_TRUE(WaitFor([&] { return IsOpen(tree = content.object->GetInChildren<ClassTreePopup>()); }));
  std::string lit;
  for (const auto& item : tree->ClassItems) {
    for (std::size_t i = 0; i < item->Arrows.size(); ++i)
      if (!item->Arrows[i]->GetInChildren<Image>()->Sprite->name.ends_with("gray"))
        lit += FormatText("{0}.{1} ", int(item->HeroClass), i);
    EXPECT_EQ(IsOpen(item->CurrentClassFx), item->HeroClass == HeroClass::Battlemage);
  }
  EXPECT_EQ(lit, "0.0 1.1 3.0 ");
}

}  // namespace

}  // namespace kestrune
