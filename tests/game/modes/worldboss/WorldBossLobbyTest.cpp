#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/base/Tasks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/lobby/UIWorldBossRankItem.h"
#include "game/modes/worldboss/lobby/WorldBossDragonSetting.h"
#include "game/modes/worldboss/lobby/WorldBossSetting.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/modes/worldboss/lobby/WorldBossTeam.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/state/SaveManager.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "server/TestControl.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

constexpr auto Property = UserData::DataType::Property;

WorldBossSettingPopup& Lobby() {
  return *ContentUI::Instance().WorldBossSettingPopup;
}

class WorldBossLobby : public GameTest {
 protected:
  ~WorldBossLobby() override {
    using namespace WorldBossTeam;
    for (const Setting<int>& key : {Deck().SkillKey, Deck().DragonKey, CanSetNewSkill}) key.Delete();
  }
  static void Open(std::int64_t serverDamage = 0) {
    ContentUI::Instance().object->Show();
    ContentUI::Instance().ActivateWorldBoss(serverDamage);
    ASSERT_TRUE(BootedGame::RunUntil([] {
      Tasks::WaitForWorkers();
      return IsOpen(ContentUI::Instance().WorldBossSettingPopup);
    }));
  }

  UserData& user = *root->UserData;
};

TEST_F(WorldBossLobby, EachPartOfTheDeckFillsItselfUntilItIsEdited) {
  SaveManager::SetValue(user.HeroSkillList, {3, 7, -1, -1, -1}, Property);
  SaveManager::SetValue(user.WorldBossDragonList, {-1, -1, -1, -1, 2, 3}, Property);
  Open(250'000'000);
  EXPECT_THAT(user.WorldBossSkillList, ElementsAre(3, 7, -1, -1, -1));
  EXPECT_THAT(user.WorldBossDragonList, ElementsAre(0, -1, -1, -1));
  EXPECT_EQ(Lobby().ServerDamage->Text(), "250,000,000");
  EXPECT_EQ(Lobby().ServerDamageGauge->Fill, 0.25f);

  Lobby().WorldBossUnitSlots[2]->Button->Press();
  EXPECT_FALSE(Lobby().WorldBossSetting->FieldSettingBtn->object->IsShown());
  WorldBossDragonSetting& tab = *Lobby().WorldBossSetting->Tabs[1]->Get<WorldBossDragonSetting>();
  tab.Items[1]->EquipButton->Press();
  tab.Items[0]->EquipButton->Press();
  EXPECT_THAT(user.WorldBossDragonList, ElementsAre(0, -1, -1, -1));
  tab.DragonSlots[0]->Button->Press();
  EXPECT_TRUE(Lobby().WorldBossUnitSlots[0]->IsEmpty());
  EXPECT_FALSE(tab.Items[0]->Equipped->IsShown());

  Lobby().CloseBtn->Press();
  SaveManager::SetListIdx(user.HeroSkillList, 0, 5, Property);
  Open();
  EXPECT_EQ(user.WorldBossSkillList[0], 5);
  EXPECT_TRUE(WorldBossSettingPopup::IsAllDragonEmpty());
}

TEST_F(WorldBossLobby, DragonsThatWereChosenOnAnotherDeviceStay) {
  const std::pair<std::vector<int>, std::vector<int>> decks[] = {{{2, -1, 0, -1}, {2, -1, 0, -1}},
                                                                 {{0, -1, 2, 3}, {0, -1, 2, 3}},
                                                                 {{0, -1, -1, -1}, {0, 1, 2, 3}},
                                                                 {{-1, -1, -1, -1}, {0, 1, 2, 3}}};
  SaveManager::SetValue(user.DragonLevel, 1000, Property);
  for (const auto& [saved, shown] : decks) {
    WorldBossTeam::Deck().DragonKey.Delete();
    SaveManager::SetValue(user.WorldBossDragonList, saved, Property);
    Open();
    EXPECT_EQ(user.WorldBossDragonList, shown);
    Lobby().CloseBtn->Press();
  }
}

TEST_F(WorldBossLobby, ANewSkillLightsTheDotOnlyForAnEditedDeckAndUntilItIsSeen) {
  WorldBossTeam::CanSetNewSkill.Set(1);
  Open();
  EXPECT_FALSE(Lobby().SettingDot->IsShown());
  WorldBossTeam::Deck().SkillKey.Set(1);
  Open();
  EXPECT_TRUE(Lobby().SettingDot->IsShown());
  Lobby().SettingBtn->Press();
  EXPECT_TRUE(Lobby().WorldBossSetting->SkillDot->IsShown());
  EXPECT_FALSE(Lobby().SettingDot->IsShown());
}

TEST_F(WorldBossLobby, AFightCostsOneTicketHoweverOftenTheButtonIsPressed) {
  Open();
  root->AddWorldBossTicket(-user.WorldBossTicket);
  Lobby().PlayBtn->Press();
  EXPECT_FALSE(root->IsLoadingStage);
  root->AddWorldBossTicket(3);
  Lobby().PlayBtn->Press();
  Lobby().PlayBtn->Press();
  EXPECT_EQ(Lobby().WorldBossTicket->Text(), "2/2");
  EXPECT_TRUE(root->IsLoadingStage);
}

TEST_F(WorldBossLobby, ARowShowsTheDragonsInTheirSlots) {
  Open();
  WorldBossRankData player;
  player.WorldBossDragons = {Dragon(), std::nullopt, Dragon()};
  player.WorldBossDragons[0]->ID = 3;
  player.WorldBossDragons[2]->ID = 1;
  UIWorldBossRankItem& row = *Lobby().MyRankItem;
  row.Initialize(player);
  for (int slot = 0; slot < 4; ++slot) EXPECT_EQ(row.DragonImage[slot]->object->IsShown(), slot % 2 == 0) << slot;
  EXPECT_NE(row.DragonImage[0]->Sprite, row.DragonImage[2]->Sprite);
}

// Plays against the server, through the buttons.
class WorldBossRound : public testing::Test {
 protected:
  void Boot() {
    world.reset();
    world = std::make_unique<World>();
    const Ref<Object> holder = Object::Make("Player");
    holder->Keep();
    const RoutineHandle boot = holder->Add<Button>()->StartRoutine(game.Play("ready-month"));
    ASSERT_TRUE(BootedGame::RunUntil([&] { return boot.IsDone(); }, 60));
  }
  void SetUp() override {
    Boot();
    Root::Instance()->HUD->WorldBossButton->Press();
    ASSERT_TRUE(LobbyOpens());
    tickets = User().WorldBossTicket;
    pies = User().DragonPie;
    Lobby().PlayBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil([] {
      if (const auto dishes = ContentUI::Instance().DishSelectPopup; IsOpen(dishes)) dishes->CloseBtn->Press();
      return WorldBoss::Instance() && WorldBoss::Instance()->Overlay().MyScore > 0;
    }));
    game.Server.Control().TakeRequests();
  }
  void TearDown() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  static UserData& User() { return *Root::Instance()->UserData; }
  static bool LobbyOpens() {
    return BootedGame::RunUntil(
        [] { return BootedGame::IsIn("Stage") && IsOpen(ContentUI::Instance().WorldBossSettingPopup); });
  }
  auto Reports() {
    return std::ranges::count_if(game.Server.Control().TakeRequests(),
                                 [](const ServerRequest& request) { return request.path.ends_with("/update_damage"); });
  }

  const int errors = Log::ErrorCount();
  int tickets = 0;
  decltype(UserData::DragonPie) pies = 0;
  BootedGame game;
  std::unique_ptr<World> world;
};

TEST_F(WorldBossRound, TwoEndingsMakeOneReportOneRewardAndAMailAfterTheWeek) {
  WorldBoss& fight = *WorldBoss::Instance();
  const Ranking& ranks = *Root::Instance()->Ranking;
  fight.Overlay().UpdateMyScore(1e12);
  fight.MyTeamList[0]->HP = 0;
  fight.Overlay().CloseBtn->Press();
  RunningGame::Run(0.1f);
  fight.EndWithResult();
  const double daily = ranks.WorldBossRankInfo.MyRankData()->Score;
  ASSERT_TRUE(LobbyOpens());
  EXPECT_FALSE(Onlooker::Reads(100531));
  EXPECT_EQ(Reports(), 1);
  EXPECT_EQ(User().WorldBossTicket, tickets - 1);
  EXPECT_EQ(User().DragonPie, pies + 100);
  EXPECT_EQ(ranks.WorldBossRankInfo.MyRankData()->Score, daily);
  EXPECT_EQ(ranks.WorldBossWeeklyRankInfo.MyRankData()->Score, daily);
  EXPECT_EQ(ranks.WorldBossWeeklyRankInfo.MyRankData()->Rank, 1);

  static constexpr int RankMailText = 96004;
  game.Server.Control().SetClockOffset(7 * 86400);
  Boot();
  Root::Instance()->HttpRequest->RefreshMail([] {}, false);
  EXPECT_TRUE(BootedGame::RunUntil(
      [] { return std::ranges::count(Root::Instance()->Mail->MailDatas, RankMailText, &MailData::TitleIdx) == 1; }));
}

TEST_F(WorldBossRound, LeavingReportsNothingAndPaysNothing) {
  WorldBoss::Instance()->Overlay().CloseBtn->Press();
  ASSERT_TRUE(Onlooker::Reads(100531));
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  ASSERT_TRUE(LobbyOpens());
  EXPECT_EQ(Reports(), 0);
  EXPECT_EQ(User().WorldBossTicket, tickets - 1);
  EXPECT_EQ(User().DragonPie, pies);
}

}  // namespace
}  // namespace kestrune
