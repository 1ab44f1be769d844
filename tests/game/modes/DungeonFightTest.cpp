#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/DefeatWindow.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/modes/DungeonInfoPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/rules/Dungeon.h"
#include "game/state/SaveManager.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/UIPopupWindow.h"
#include "harness/Onlooker.h"
#include "harness/StagePlay.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

using Outcome = StageManager::Outcome;

class DungeonFightTest : public PlayedGameTest {
 protected:
  DungeonFightTest() {
    Boot("ready-month");
    BattleSettings::DungeonTimeScale.Set(3);
  }
  ~DungeonFightTest() override { BattleSettings::DungeonTimeScale.Delete(); }

  // Enters through the menu with one ticket, and returns when the clock runs.
  static void Enter(int index, int openLevel, int level) {
    SaveManager::SetListIdx(User().DungeonLevel, index, openLevel, UserData::DataType::UserInfo);
    Dungeon(index).AddTickets(1 - Dungeon(index).Tickets());
    if (Hud().RewardWindow->object->IsShown()) Hud().RewardWindow->CloseBtn->Press();
    Hud().ContentUI->CloseAllContent();
    Hud().DungeonButton->Press();
    DungeonListPopup& list = *Hud().ContentUI->DungeonListPopup;
    list.DungeonList.at(index)->Button->Press();
    for (int shown = openLevel; shown > level; --shown) list.DungeonInfo->PrevBtn->Press();
    list.DungeonInfo->PlayBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil(
        [] {
          const StageManager* stage = StageManager::Instance();
          if (!stage || !stage->IsDungeon || !stage->Hero) return false;
          stage->Hero->Invincible = true;
          // The hero of a month would fell the bosses before their clock runs.
          for (const Ref<Player>& boss : stage->Boss) boss->EntireHP = boss->HP = 1e15;
          return Hud().StageUI->StageTimerObj->IsShown();
        },
        60));
    EXPECT_EQ(Time::Scale(), 2);
  }
  static bool IsBack() { return BootedGame::IsIn("Stage") && !StageManager::Instance()->IsDungeon; }
  static void Return(float seconds, const std::function<void()>& meanwhile = [] {}) {
    ASSERT_TRUE(BootedGame::RunUntil([&] { return meanwhile(), IsBack() && IsOpen(Hud().ContentUI->DungeonListPopup); },
                                     seconds));
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_FALSE(Hud().StageUI->BossTipText->object->IsShownInTree());
  }
};

TEST_F(DungeonFightTest, NeitherAFightNorASweepBeginsInsideAnother) {
  Enter(2, 9, 1);
  OpenDungeonsAt(2);
  DungeonListPopup& list = *Hud().ContentUI->DungeonListPopup;
  list.DungeonList.at(2)->Button->Press();
  using Mode = bool StageManager::*;
  StageManager& stage = *StageManager::Instance();
  for (const Mode mode : {&StageManager::IsDungeon, &StageManager::IsTower, &StageManager::IsGuildBoss,
                          &StageManager::IsGuildDungeon, &StageManager::IsPVP}) {
    stage.IsDungeon = false;
    stage.*mode = true;
    list.DungeonInfo->PlayBtn->Press();
    list.DungeonInfo->SweepBtn->Press();
    Hud().TownButton->Press();
    EXPECT_FALSE(Root::Instance()->IsLoadingStage || Hud().UIPopupWindow->object->IsShown());
    stage.*mode = false;
  }
  EXPECT_EQ(Root::Instance()->DungeonLevel, 1);
  // Back on the normal stage.
  list.DungeonInfo->SweepBtn->Press();
  EXPECT_TRUE(Hud().UIPopupWindow->object->IsShown());
}

TEST_F(DungeonFightTest, ABossWhoFallsBeforeTheHeroIsThereEndsTheFightAsWell) {
  // The second boss is an armour that somebody steps out of.
  for (const int index : {0, 2}) {
    SCOPED_TRACE(index);
    Dungeon(index).AddTickets(1 - Dungeon(index).Tickets());
    Root::Instance()->LoadDungeon(index, 1);
    ASSERT_TRUE(BootedGame::RunUntil([] {
      const StageManager* stage = StageManager::Instance();
      return stage && stage->IsDungeon && stage->Hero && !stage->Boss.empty();
    }));
    StageManager::Instance()->Boss.at(0)->KillSelf();
    Return(90);
    EXPECT_EQ(Dungeon(index).Tickets(), 0);
  }
}

TEST_F(DungeonFightTest, EachBossPaysOnceAndOpensTheNextLevel) {
  for (int index = 0; index < Dungeon::Treasury; ++index) {
    SCOPED_TRACE(index);
    Enter(index, 2, 2);
    EXPECT_EQ(Dungeon(index).Tickets(), 1);
    Return(40, [] {
      const StageManager* stage = StageManager::Instance();
      if (stage && stage->IsDungeon && stage->Result == Outcome::Open && !stage->Boss.at(0)->Invincible)
        StagePlay::KillBosses();
    });
    EXPECT_EQ(Dungeon(index).Tickets(), 0);
    EXPECT_EQ(Dungeon(index).OpenLevel(), 3);
    EXPECT_TRUE(Hud().RewardWindow->object->IsShown());
  }
}

TEST_F(DungeonFightTest, ABossWhoFallsBehindTheVeilOfWhoeverLeavesPaysNothing) {
  Enter(0, 2, 2);
  Hud().StageUI->DungeonBtn->Press();
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  StagePlay::KillBosses();
  Return(20);
  EXPECT_FALSE(Hud().RewardWindow->object->IsShown());
  EXPECT_EQ(Dungeon(0).Tickets(), 1);
  EXPECT_EQ(Dungeon(0).OpenLevel(), 2);
}

TEST_F(DungeonFightTest, WhenTheTimeIsUpNothingIsSpentOrWon) {
  Enter(1, 2, 2);
  StageManager& stage = *StageManager::Instance();
  stage.StopAllAI();
  Hud().StageUI->DungeonBtn->Press();
  const double start = Time::RealNow();
  ASSERT_TRUE(BootedGame::RunUntil([&stage] { return stage.Result == Outcome::Lost; }, 60));
  EXPECT_NEAR(Time::RealNow() - start, 45, 1.5);
  EXPECT_TRUE(stage.Boss.at(0)->Invincible);
  Return(20);
  EXPECT_TRUE(Hud().DefeatWindow->object->IsShown());
  EXPECT_FALSE(Hud().UIPopupWindow->object->IsShown());
  EXPECT_EQ(Dungeon(1).Tickets(), 1);
  EXPECT_EQ(Dungeon(1).OpenLevel(), 2);
}

TEST_F(DungeonFightTest, AFallenHeroKeepsTheTicketInEveryDungeon) {
  for (int index = 0; index < Dungeon::Count; ++index) {
    SCOPED_TRACE(index);
    Enter(index, 2, 2);
    StagePlay::Hero().Invincible = false;
    StagePlay::Hero().KillSelf();
    Return(20);
    EXPECT_TRUE(Hud().DefeatWindow->object->IsShown());
    EXPECT_EQ(Dungeon(index).Tickets(), 1);
    EXPECT_EQ(Dungeon(index).OpenLevel(), 2);
    Hud().DefeatWindow->object->Hide();
  }
}

TEST_F(DungeonFightTest, TheTreasuryPaysOnceAndOnlyForATicket) {
  const struct {
    int level, tickets, nextLevel, coins;
  } cases[] = {{3, 1, 4, 50 + 2 * 8}, {1, 1, 3, 50}, {3, 0, 3, 0}};
  for (const auto& [level, tickets, nextLevel, coins] : cases) {
    SCOPED_TRACE(level * 10 + tickets);
    Enter(Dungeon::Treasury, 3, level);
    if (tickets == 0) Dungeon(Dungeon::Treasury).AddTickets(-1);
    const int formerCoins = User().TrainingCoin;
    const double formerGold = User().Gold;
    Return(60);
    EXPECT_EQ(Dungeon(Dungeon::Treasury).Tickets(), 0);
    EXPECT_EQ(Dungeon(Dungeon::Treasury).OpenLevel(), nextLevel);
    EXPECT_EQ(User().TrainingCoin - formerCoins, coins);
    EXPECT_EQ(User().Gold > formerGold, tickets > 0);
  }
}

}  // namespace

}  // namespace kestrune
