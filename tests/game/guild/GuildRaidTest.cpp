#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/raid/GuildDungeonInfoPopup.h"
#include "game/guild/raid/GuildDungeonItem.h"
#include "game/guild/raid/GuildDungeonRankItem.h"
#include "game/guild/raid/GuildSettingPopup.h"
#include "game/guild/raid/RaidLobby.h"
#include "game/guild/raid/RaidParties.h"
#include "game/hud/StageUI.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "harness/StagePlay.h"
#include "tests/game/guild/GuildTest.h"

namespace kestrune {

namespace {

using GuildPlay::Map;

class GuildRaidTest : public GuildTest {
 protected:
  void SetUp() override {
    Boot("ready-hour");
    Run(GuildPlay::VisitAsMember(WildGeese));
  }
  static StageManager& Stage() { return *StageManager::Instance(); }
  static void AwaitReturn() {
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Village"); }, 130));
    Wait(1);
  }
  static void WipeOutStep() {
    for (const Ref<Player>& unit : std::vector(Stage().GuildDungeonEnemyDic[Stage().GuildDungeonStep]))
      unit->KillSelf();
  }
};

TEST_F(GuildRaidTest, TheBossTakesOneTicketAndItsDamageIsPostedOnce) {
  Press(Map().GuildBossBtn);
  GuildBossPopup& lobby = *Windows().GuildBossPopup;
  EXPECT_EQ(lobby.Lobby->RankItems.size(), 9u);
  EXPECT_EQ(lobby.MyRankData->Rank, 0);
  const int keys = User().JewelKey2;
  for (int press = 0; press < 2; ++press) lobby.Lobby->StartBtn->Press();
  Run(GuildPlay::Fight());
  EXPECT_GT(Stage().Boss.at(0)->SkillCoolTimes.at(2), 30);
  // The damage counts for the week, even if a day has ended since the lobby opened.
  Root::Instance()->Ranking->FightEntry -= 4 * 3600;
  StagePlay::Hero().Invincible = true;
  ASSERT_TRUE(BootedGame::RunUntil([] { return Stage().Result != StageManager::Outcome::Open; }, 100));
  const double damage = Stage().GuildDungeonDamage;
  StagePlay::Hero().KillSelf();
  AwaitReturn();

  EXPECT_TRUE(IsOpen(Windows().GuildBossPopup));
  EXPECT_EQ(lobby.Lobby->Ticket->Text(), "1/2");
  EXPECT_GT(damage, 0);
  EXPECT_NEAR(lobby.MyRankData->Score, damage, 1);
  EXPECT_EQ(User().JewelKey2, keys + 1);
}

TEST_F(GuildRaidTest, WhoeverFallsWhileLeavingGetsNothing) {
  Root::Instance()->LoadGuildBoss();
  Run(GuildPlay::Fight());
  const int keys = User().JewelKey2;
  Root::Instance()->HUD->StageUI->DungeonBtn->Press();
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  StagePlay::Hero().KillSelf();
  AwaitReturn();
  EXPECT_EQ(User().JewelKey2, keys);
}

TEST_F(GuildRaidTest, TheBossCastsItsLaserAndFightsOnThoughItRisesMeanwhile) {
  Press(Map().GuildBossBtn);
  Windows().GuildBossPopup->Lobby->StartBtn->Press();
  Run(GuildPlay::Fight());
  Player &hero = StagePlay::Hero(), &boss = *Stage().Boss.at(0);
  hero.HP = hero.EntireHP = 1e12;
  boss.SkillCoolTimes = {100, 100, 0};
  ASSERT_TRUE(BootedGame::RunUntil([] { return Time::Scale() == 0; }));
  ASSERT_TRUE(BootedGame::RunUntil([] { return Time::Scale() > 0; }));
  const int level = boss.CharacterLevel;
  boss.AddDamage(1e30, 0, {}, false, false);
  EXPECT_GT(boss.CharacterLevel, level);
  EXPECT_TRUE(BootedGame::RunUntil([&] { return boss.ActionState == ActionState::Attack; }, 15));
  EXPECT_TRUE(BootedGame::RunUntil([&] { return hero.IsAIActive(); }, 5));
  EXPECT_FALSE(Root::Instance()->JoyStick->Locked);
}

TEST_F(GuildRaidTest, TheDungeonIsFoughtWithTwoMembersAndItsLobbyOpensAgain) {
  Press(Map().GuildDungeonBtn);
  GuildDungeonPopup& list = *Windows().GuildDungeonPopup;
  Press(list.GuildDungeonItems[1]->Button);
  EXPECT_FALSE(IsOpen(list.GuildDungeonInfoPopup));
  Press(list.GuildDungeonItems[2]->Button);
  // As after a night: the window has closed, but its question is still open. "OK" then starts nothing.
  list.GuildDungeonInfoPopup->Lobby->StartBtn->Press();
  list.DeactivateDungeonInfoPopup();
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  EXPECT_EQ(User().GuildDungeonTicket, 2);
  Press(list.GuildDungeonItems[2]->Button);
  const std::string best = list.RankDatas.at(0)->Nickname;
  PressAndConfirm(list.GuildDungeonInfoPopup->Lobby->StartBtn);
  Run(GuildPlay::Fight());
  ASSERT_EQ(Stage().GuildMemberList.size(), 2u);
  EXPECT_EQ(Stage().GuildMemberList[0]->Nickname->Text(), best);
  EXPECT_EQ(Stage().Boss.at(0)->HP, 20'000 + 520'000 * (list.BossLevel - 1));
  EXPECT_TRUE(Stage().Boss[0]->Invincible);
  AwaitReturn();

  EXPECT_TRUE(IsOpen(list.GuildDungeonInfoPopup));
  EXPECT_EQ(User().GuildDungeonTicket, 1);
  EXPECT_GT(list.MyRankData->Score, 0);
}

TEST_F(GuildRaidTest, EnemyHeroesWaitForTheirStepAndTheLastIsTheBoss) {
  Root& root = *Root::Instance();
  root.GuildDungeonIdx = 4;
  root.GuildDungeonLevel = 200;
  root.LoadGuildDungeon();
  Run(GuildPlay::Fight());
  StagePlay::Hero().Invincible = true;
  const std::vector<Ref<Player>> heroes = Stage().EnemyHeros;
  ASSERT_EQ(heroes.size(), 3u);
  EXPECT_EQ(Stage().EnemyDragons.size(), 3u);
  EXPECT_EQ(Stage().Boss, std::vector{heroes[2]});
  for (int step = 0; step < 3; ++step) {
    for (int i = step; i < 3; ++i) EXPECT_EQ(heroes[i]->IsAIActive(), i == step) << step << i;
    WipeOutStep();
    Wait(6);
  }
  AwaitReturn();
}

TEST_F(GuildRaidTest, TheDayCodeOrElseTheKoreanWeekdayOpensOneDungeon) {
  constexpr std::int64_t SundayLateInUTC = 1736724600;
  Press(Map().GuildDungeonBtn);
  GuildDungeonPopup& list = *Windows().GuildDungeonPopup;
  Root::Instance()->TimeManager->NowTime = SundayLateInUTC;
  const std::pair<int, const char*> days[] = {{0, "5"}, {1, "0"}, {5, "4"}, {6, "5"}, {7, ""}, {-1, "0"}};
  for (const auto& [code, expected] : days) {
    list.DOW = code;
    list.Initialize(&Windows());
    std::string open;
    for (int i = 0; i < 6; ++i)
      if (!list.GuildDungeonItems[i]->Locked->IsShown()) open += std::to_string(i);
    EXPECT_EQ(open, expected) << code;
  }
  list.GuildDungeonItems[0]->Button->Press();
  EXPECT_TRUE(Toasted(102024));
}

TEST_F(GuildRaidTest, FormerMembersLeaveGapsAndAreNotTakenAlong) {
  const std::vector<GuildMemberData>& members = Membership::Guild().MemberDatas;
  RaidRanking ranking;
  const auto entry = [](const std::string& name) { return Json::MakeObject({{"nickname", name}, {"damage", "12"}}); };
  ranking.ReadRanks(Json::MakeList({entry("Newcomer"), entry("Gone"), entry(members[0].Nickname)}), "damage");
  ranking.DropFormerMembers();
  ASSERT_EQ(ranking.RankDatas.size(), 2u);
  EXPECT_EQ(ranking.RankDatas[1]->Rank, 3);
  EXPECT_EQ(ranking.MyRankData->Rank, 1);

  const auto taken = RaidParties::ChooseMembers(ranking.RankDatas, members);
  ASSERT_EQ(taken.size(), 2u);
  EXPECT_EQ(taken[0].AccountID, members[0].AccountID);
  EXPECT_EQ(taken[1].AccountID, members[1].AccountID);

  ranking.ReadRanks(Json::MakeList({entry("Gone")}), "damage");
  EXPECT_EQ(std::tuple(ranking.MyRankData->Rank, ranking.MyRankData->Score), std::tuple(0, 0.0));
}

TEST_F(GuildRaidTest, ATeamFollowsTheMainOneUntilItIsEdited) {
  const auto setMainSkill = [](int id) {
    SaveManager::SetListIdx(User().HeroSkillList, 0, id, UserData::DataType::Property);
  };
  const int skill = User().HeroSkillList[0];
  const auto openDungeon = [] {
    Press(Map().GuildDungeonBtn);
    Press(Windows().GuildDungeonPopup->GuildDungeonItems[2]->Button);
  };
  openDungeon();
  Press(Map().GuildBossBtn);
  EXPECT_EQ(User().GuildBossSkillList, User().HeroSkillList);
  RaidLobby& lobby = *Windows().GuildBossPopup->Lobby;
  lobby.SettingPopup->Initialize(GuildRaid::Boss.team, int(DeckPart::Dragon));
  lobby.SettingPopup->FieldSettingBtn->Press();

  setMainSkill(-1);
  Press(Map().GuildBossBtn);
  EXPECT_EQ(User().GuildBossSkillList[0], skill);
  openDungeon();
  EXPECT_EQ(User().GuildSkillList, User().HeroSkillList);
}

}  // namespace

}  // namespace kestrune
