#include <gmock/gmock.h>

#include "engine/base/Setting.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Localized.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPBattleRecordPopup.h"
#include "game/arena/PVPRankPopup.h"
#include "game/arena/PVPRewardPopup.h"
#include "game/arena/PVPSettingPopup.h"
#include "game/arena/PVPStorePopup.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/hud/StageUI.h"
#include "game/modes/deck/DeckCardTab.h"
#include "game/modes/deck/DeckDragonTab.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/rules/TimeManager.h"
#include "game/skills/hero/Skill.h"
#include "game/skills/weapons/ScareCrow.h"
#include "harness/AutoPlayer.h"
#include "harness/Onlooker.h"
#include "tests/game/arena/ArenaTest.h"

namespace kestrune {

namespace {

using testing::SizeIs;

class ArenaLobbyTest : public ArenaTest {
 protected:
  ArenaLobbyTest() {
    SaveManager::SetAssetEncrypted(User().PVPTicket, 3, Item::PVPTicket);
    Enter();
  }

  static PVPUI& Lobby() { return *Windows().PVPUI; }
  static PVPBattleListPopup& List() { return *Lobby().BattleListPopup; }
  static StageManager& Stage() { return *StageManager::Instance(); }
  static void Enter() {
    Windows().CloseAllContent();
    Hud().PVPButton->Press();
    ASSERT_TRUE(BootedGame::RunUntil([] { return IsOpen(Windows().PVPUI); }));
  }
  static void Search() {
    Lobby().BattleButton->Press();
    ASSERT_TRUE(BootedGame::RunUntil(
        [] { return !List().EnemyItems.empty() && List().EnemyItems[0]->BattleBtn->Interactable; }));
  }
  // The first rival who has not been fought yet.
  static int NextRow() { return List().EnemyItems[0]->BattleBtn->object->IsShown() ? 0 : 1; }
  // Begins a fight, and returns when its clock runs. Neither hero can be hurt.
  static void Fight(int row) {
    List().EnemyItems.at(row)->BattleBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil(
        [] { return StageManager::Instance() && Stage().IsPVP && Hud().StageUI->StageTimerObj->IsShown(); }));
    Stage().Hero->Invincible = Stage().PVPHero->Invincible = true;
  }
  static void Return() {
    ASSERT_TRUE(BootedGame::RunUntil([] { return Hud().RewardWindow->object->IsShown(); }));
    Wait(1);
    Hud().RewardWindow->CloseBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage") && IsOpen(Windows().PVPUI); }));
  }
};

TEST_F(ArenaLobbyTest, ARoundCostsOneTicketAndHasOneResult) {
  for (const bool wins : {true, false}) {
    SCOPED_TRACE(wins);
    const int tickets = User().PVPTicket, coins = User().PVPCoin;
    const double score = ArenaRanks().myData->Score;
    Search();
    ASSERT_THAT(List().EnemyItems, SizeIs(5));
    const int row = NextRow();
    const Held<PVPPlayerData> rival = List().EnemyItems[row]->playerData;
    List().EnemyItems[row]->BattleBtn->Press();
    Fight(row);
    EXPECT_EQ(User().PVPTicket, tickets - 1) << "pressed twice";
    EXPECT_GT(rival->PlayerLevel, 1);
    EXPECT_EQ(Stage().PVPHero->HeroClass, rival->HeroClass);
    EXPECT_EQ(Stage().PVPEnemyList.size(),
              2u + std::ranges::count_if(rival->Coworkers, [](auto card) { return !!card; }));

    const int points = wins ? Stage().GetPVPWinPoint() : -Stage().GetPVPLosePoint();
    EXPECT_EQ(points > 0, wins);
    Stage().Hero->HP = 100;
    Stage().PVPHero->HP = wins ? 100 : 101;
    Requests("");
    Outcomes::ArenaTimeOut();
    Outcomes::ArenaTimeOut();
    EXPECT_EQ(User().PVPCoin, coins + 50) << "whoever leaves now has them";
    EXPECT_EQ(Requests("/ranking/update"), 1);
    Return();
    EXPECT_EQ(ArenaRanks().myData->Score, std::max(score + points, 0.0));
    EXPECT_EQ(User().PVPCoin, coins + 50);
    Lobby().BattleRecordBtn->Press();
    const PVPBattleRecodeItem& record = *Lobby().BattleRecordPopup->Items.at(0);
    EXPECT_EQ(record.Nickname->Text(), rival->Nickname);
    EXPECT_EQ(std::pair(record.Win->IsShown(), record.Lose->IsShown()), std::pair(wins, !wins));
    Lobby().BattleRecordPopup->CloseBtn->Press();
  }
}

TEST_F(ArenaLobbyTest, RewardsThatNobodyLooksAtLeadBackToTheStage) {
  Search();
  Fight(NextRow());
  const int coins = User().PVPCoin;
  Hud().ActivatePowerSaveMode();
  Outcomes::ArenaTimeOut();
  EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage") && Stage().IsNormalStage(); }));
  EXPECT_EQ(User().PVPCoin, coins + 50);
}

TEST_F(ArenaLobbyTest, BothHeroesCastEveryCardAndFightOn) {
  Search();
  Fight(NextRow());
  const std::array heroes{Stage().Hero, Stage().PVPHero};
  for (const Ref<Player>& hero : heroes) {
    hero->Invincible = false;
    hero->HP = hero->EntireHP = 1e14;
  }
  const Root& root = *Root::Instance();
  for (const HeroSkillData& card : root.GameData->TableDataDic<HeroSkillData>()) {
    for (const Ref<Player>& hero : heroes) root.HeroSkillLoader->GetSkill(card.ID)->Execute(*hero);
    Wait(0.3f);
  }
  Wait(1);
  // A scarecrow that falls decides nothing.
  world->ForEach<Player>([&](Player& unit) {
    if (unit.Get<ScareCrow>()) unit.AddDamage(1e30, 0, {}, false, false);
  });
  Wait(8);
  EXPECT_TRUE(Hud().StageUI->StageTimerObj->IsShown());
  for (const Ref<Player>& hero : heroes) {
    EXPECT_LT(hero->HP, hero->EntireHP);
    // The longest skill of a class may come first.
    EXPECT_TRUE(
        BootedGame::RunUntil([&] { return hero->ActionState == ActionState::Attack && hero->IsAIActive(); }, 20));
  }
}

TEST_F(ArenaLobbyTest, TheOwnRankCountsFromOneBelowTheListToo) {
  EXPECT_EQ(Lobby().MyRankItem->Badge->Rank->Text(), "-");
  int playersAhead = -1;
  Root::Instance()->HttpRequest->UpdatePVPRank(1, [&](int rank, int) { playersAhead = rank; });
  ASSERT_TRUE(BootedGame::RunUntil([&] { return playersAhead >= 0; }));
  Enter();
  ASSERT_GE(playersAhead, std::ssize(ArenaRanks().playerDatas));
  EXPECT_EQ(Lobby().MyRankItem->Badge->Rank->Text(), std::to_string(playersAhead + 1));
}

TEST_F(ArenaLobbyTest, ThePointsGoByTheGapInRank) {
  const auto opponent = Root::Instance()->PVPEnemyData = Held<PVPPlayerData>::Make();
  for (const auto [mine, theirs, win, lose] :
       {std::array{10, 20, 10, 8}, {10, 21, 8, 10}, {21, 10, 16, 5}, {-1, 9, 12, 6}, {1, 200'000, 4, 14}}) {
    ArenaRanks().myData->Rank = mine;
    opponent->Rank = theirs;
    EXPECT_EQ(std::pair(Stage().GetPVPWinPoint(), Stage().GetPVPLosePoint()), std::pair(win, lose)) << theirs;
  }
}

TEST_F(ArenaLobbyTest, DummiesStandInAndLeaveNoRecord) {
  PVPPlayerData fought;
  fought.AccountID = "7";
  User().AddPVPRecord(fought, true);
  const std::string team = R"("score":1,"rank":0,"herowar_deck":["",{"SkillList":[]}])";
  // Nobody, the player, and one who has just been fought.
  for (const std::string& only : {std::string(R"("herowar_deck":["x"])"),
                                  R"("account_id":8,"nickname":")" + ArenaRanks().myData->Nickname + "\"," + team,
                                  R"("account_id":7,"nickname":"Ann",)" + team}) {
    game.Server.Control().Add({.path = "/ranking/get/enemy", .data = R"({"enemies":[{)" + only + "}]}"});
    Search();
    ASSERT_THAT(List().EnemyItems, SizeIs(5)) << only;
    EXPECT_TRUE(List().EnemyItems[4]->playerData->IsDummyData) << only;
  }
  EXPECT_TRUE(List().EnemyItems[0]->CanNotBattleBtn->object->IsShown()) << "the rival tells how long to wait";
  const std::size_t records = User().PVPRecords.size();
  Fight(4);
  Stage().PVPHero->Invincible = false;
  Return();
  EXPECT_THAT(User().PVPRecords, SizeIs(records));
}

TEST_F(ArenaLobbyTest, ARivalIsLeftInPeaceAndSearchesWait) {
  Search();
  PVPEnemyItem& row = *List().EnemyItems[0];
  User().AddPVPRecord(*row.playerData, true);
  const auto foughtAgo = [&](int seconds) {
    User().PVPRecords[0].Time = Root::Instance()->TimeManager->NowTime - seconds;
    SaveManager::AddChangedDataType(Topic::PVPRecords);
    row.CanNotBattleBtn->Press();
    return row.BattleBtn->object->IsShown();
  };
  row.Initialize(row.playerData);
  row.BattleBtn->Press();
  EXPECT_EQ(User().PVPTicket, 3) << "without the details";
  EXPECT_FALSE(foughtAgo(1000));
  EXPECT_TRUE(Onlooker::Reads(Localized(103005, 14)));
  EXPECT_FALSE(foughtAgo(1799));
  EXPECT_TRUE(foughtAgo(1800));

  Requests("");
  List().SerchAgainBtn->Press();
  EXPECT_EQ(List().SearchTimer->Text(), "10");
  Wait(1.1f);
  List().SerchAgainBtn->Press();
  Wait(0.3f);
  EXPECT_EQ(Requests("/ranking/get/enemy"), 1);

  List().CloseBtn->Press();
  Root::Instance()->AddPVPTicket(-3);
  Lobby().BattleButton->Press();
  EXPECT_FALSE(List().object->IsShown() || Lobby().PVPPlayNotice->IsShown());
}

TEST_F(ArenaLobbyTest, TheDeckFollowsTheMainDeckUntilItIsEdited) {
  Setting<int>{"PVPDragonSetting"}.Set(0);
  SaveManager::SetEncrypted(User().PVPDragonIdx, 0, Topic::Property);
  SaveManager::SetEncrypted(User().CurrDragonIdx, 1, Topic::Property);
  Enter();
  EXPECT_EQ(User().PVPDragonIdx, 1) << "at the first visit too";

  EXPECT_EQ(User().PVPSkillList, User().HeroSkillList);
  PVPSettingPopup& editor = *Lobby().SettingPopup;
  DeckCardTab& skills = *editor.Tabs[0]->object->Get<DeckCardTab>();
  Lobby().SettingBtn->Press();
  EXPECT_FALSE(editor.FieldSettingDot->IsShown());
  const int first = User().PVPSkillList[0];
  skills.Slots[0]->Button->Press();
  EXPECT_TRUE(editor.FieldSettingDot->IsShown() && Lobby().PVPSkillSlots[0]->IsEmpty());
  Requests("");
  editor.CloseBtn->Press();
  EXPECT_EQ(Requests("/user/update/deck"), 1);
  Lobby().SettingBtn->Press();
  skills.Slots[1]->Button->Press();
  Requests("");
  ContentUI::Instance().CloseAllContent();
  EXPECT_EQ(Requests("/user/update/deck"), 1) << "a guide has closed all windows";

  SaveManager::SetListIdx(User().CoworkerList, 2, -1, Topic::Property);
  Enter();
  EXPECT_EQ(User().PVPSkillList[0], -1);
  EXPECT_EQ(User().PVPCoworkerList, User().CoworkerList);
  Lobby().PVPSkillSlots[1]->Button->Press();
  editor.FieldSettingBtn->Press();
  EXPECT_EQ(User().PVPSkillList[0], first);
  Requests("");
  editor.CloseBtn->Press();
  EXPECT_EQ(Requests("/user/update/deck"), 0) << "a copy alone";

  Lobby().PVPUnitSlots[0]->Button->Press();
  ASSERT_EQ(editor.ShownPart(), DeckPart::Dragon);
  const std::vector dragons = editor.Tabs[2]->object->Get<DeckDragonTab>()->Items;
  for (const auto& dragon : dragons) {
    dragon->EquipButton->Press();
    EXPECT_EQ(Lobby().PVPUnitSlots[0]->Id() == dragon->Idx(), !dragon->Locked->IsShown());
  }
  (*std::ranges::find(dragons, 0, [](const auto& dragon) { return dragon->Idx(); }))->EquipButton->Press();
  Enter();
  EXPECT_EQ(User().PVPDragonIdx, 0) << "the player's choice";
}

TEST_F(ArenaLobbyTest, LockedSlotsTakeNoCardAndNewMarksShowOnce) {
  const int first = User().PVPSkillList[0], third = User().PVPSkillList[2];
  SaveManager::SetValue(User().Tutorial, Tutorial(15), Topic::UserInfo);
  SaveManager::AddChangedDataType(Topic::Quest);
  SaveManager::SetListIdx(User().PVPSkillList, 2, -1, Topic::Property);
  SaveManager::SetListIdx(User().HeroSkillDic.at(third).ContNew, 0, 1, Topic::HeroSkill);
  SaveManager::SetValue(User().CanSetNewArenaCoworker, true, Topic::UserInfo);
  Lobby().SettingBtn->Press();
  DeckCardTab& skills = *Lobby().SettingPopup->Tabs[0]->object->Get<DeckCardTab>();
  const Ref<CardItem> card = *std::ranges::find(skills.Items, third, [](const auto& item) { return item->Id(); });
  EXPECT_TRUE(card->Dot->IsShown() && Lobby().SettingDot->IsShown());
  card->EquipBtn->Press();
  EXPECT_EQ(User().PVPSkillList[2], -1);
  EXPECT_TRUE(Onlooker::Reads(100071));
  skills.Unequip(first);
  EXPECT_FALSE(card->Dot->IsShown());
  card->EquipBtn->Press();
  EXPECT_EQ(User().PVPSkillList[0], third);
  Lobby().SettingPopup->CategoryBtns[1]->Press();
  EXPECT_FALSE(User().CanSetNewArenaCoworker);
}

TEST_F(ArenaLobbyTest, TheShopKeepsItsDailyLimits) {
  // The cheapest offer costs 80.
  for (const int coins : {79, 80}) {
    Root::Instance()->AddPVPCoin(coins - User().PVPCoin);
    EXPECT_EQ(Lobby().PVPShopNotice->IsShown(), coins == 80);
  }
  Lobby().StoreButton->Press();
  const CoinShopItem& tickets = *Lobby().StorePopup->StoreItems.at(5);
  const auto buyWith = [&](int coins) {
    Root::Instance()->AddPVPCoin(coins - User().PVPCoin);
    tickets.BuyBtn->Press();
    return fmt::format("{} {} {}", User().PVPCoin, User().PVPTicket, tickets.Remained->Text());
  };
  EXPECT_EQ(buyWith(99), "99 3 3/3");
  EXPECT_EQ(buyWith(100), "0 4 2/3");
  EXPECT_EQ(buyWith(100), "0 5 1/3");
  EXPECT_EQ(buyWith(100), "0 6 0/3");
  EXPECT_EQ(buyWith(100), "100 6 0/3");
  EXPECT_TRUE(tickets.SoldOut->IsShown());
  Root::Instance()->RefreshDailyData();
  EXPECT_EQ(tickets.Remained->Text(), "3/3");
}

TEST_F(ArenaLobbyTest, LeagueChangesShowOnceAndOpeningClosesThePopups) {
  Lobby().RankButton->Press();
  PVPRankPopup& ranks = *Lobby().RankPopup;
  ranks.LeagueBtn->Press();
  const std::size_t items = ranks.LeagueItems.size();
  ranks.RankBtn->Press();
  ranks.LeagueBtn->Press();
  Wait(0.1f);
  EXPECT_GT(items, 4u);
  EXPECT_THAT(ranks.perLeagueScroll->Content->object->Children(), SizeIs(items));
  Lobby().BattleRecordBtn->Press();

  Lobby().UpgradeLeague = Lobby().DownGradeLeague = true;
  for (const int title : {67501, 67502}) {
    Enter();
    EXPECT_TRUE(Onlooker::Reads(title));
    EXPECT_FALSE(Lobby().LeagueAnimCloseBtn->Interactable);
    EXPECT_TRUE(BootedGame::RunUntil([] { return Lobby().LeagueAnimCloseBtn->Interactable; }, 3));
  }
  Enter();
  EXPECT_FALSE(Lobby().LeagueUpdate->IsShown() || ranks.object->IsShown() || IsOpen(Lobby().BattleRecordPopup));
}

TEST_F(ArenaLobbyTest, AWinThatReachesTheNextLeagueIsAnnouncedAsARise) {
  Root::Instance()->HttpRequest->UpdatePVPRank(999, {});
  Wait(0.3f);
  Enter();
  Search();
  Fight(NextRow());
  Stage().PVPHero->HP = 1;
  Outcomes::ArenaTimeOut();
  Return();
  EXPECT_TRUE(Onlooker::Reads(67501));
}

TEST_F(ArenaLobbyTest, TheAutomaticPlayerUsesItsTickets) {
  AutoPlayer player;
  Root::Instance()->StartRoutine(player.RunErrands("arena"));
  EXPECT_TRUE(BootedGame::RunUntil([] { return User().PVPTicket < 3; }, 10));
  Root::Instance()->StopAllRoutines();
}

}  // namespace

}  // namespace kestrune
