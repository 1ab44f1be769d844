#include <fmt/format.h>

#include <set>

#include "engine/scene/Template.h"
#include "game/arena/StageRankPopup.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/net/requests/Deck.h"
#include "game/net/requests/OpenReport.h"
#include "game/net/requests/Profile.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/ContentUI.h"
#include "harness/SteppedTransport.h"
#include "tests/game/net/LocalServerTest.h"

namespace kestrune {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class RanksTest : public LocalServerTest {
 protected:
  RanksTest() {
    root->Ranking = Held<Ranking>::Make();
    root->UserData->HeroSkillDic.at(1).LV = 7;
    root->UserData->HeroSkillList = {1, -1, 0, -1, -1};
    root->UserData->CoworkerList = {-1, 1, -1};
    root->UserData->PlayerLevel = 12;
    server.Control().TakeRequests();
  }

  // The bodies that the server has got for that path.
  std::vector<Json> Received(std::string_view path) {
    Settle();
    std::vector<Json> bodies;
    for (const ServerRequest& request : server.Control().TakeRequests())
      if (request.path.ends_with(path)) bodies.push_back(Json::Parse(request.body).value());
    return bodies;
  }
  Json ReceivedDeck(std::string_view key) {
    for (const Json& body : Received("/deck"))
      if (body.Find(key)) return Json::Parse(body[key].Items().at(1).AsText()).value();
    return {};
  }
  // All attempts fail on their way.
  const Fault LostReport{.path = "/ranking/update", .times = 5, .httpStatus = 503};
  // How many reports precede the answer, and the own score in it.
  std::pair<std::size_t, long> Ask(const char* type) {
    long score = -1;
    http->GetTopRankers(
        type, [&](const Json&, const Json&, int, std::int64_t myScore, int) { score = myScore; }, false);
    return {Received("/ranking/update").size(), score};
  }
  // The best of a list. Every one of them must be readable.
  template <class Record>
  std::vector<Record> List(const char* type, auto... more) {
    std::vector<Record> list;
    http->GetTopRankers(
        type,
        [&](const Json& entries, auto&&...) {
          for (const Json& entry : entries.Items())
            EXPECT_TRUE(list.emplace_back().Read(entry, more...)) << entry.Write();
        },
        false);
    Settle();
    EXPECT_THAT(list, SizeIs(50));
    return list;
  }
};

TEST_F(RanksTest, ShowsThePlayerWithTheTeamInEveryList) {
  UserData& user = *root->UserData;
  user.CurrentStage = 5000;
  user.CurrentSection = 7;
  user.KillCount = 9'000'000'000;
  user.WorldBossDragonList = {3, -1};
  http->UpdateStageRank();
  http->UpdateKillRank();
  http->UpdateTowerRank(900);
  http->UpdateWorldBossRank(1e15);
  http->UpdateMyRank("worldboss2", 1e30, nullptr);
  Settle();

  const StageRankData stage = List<StageRankData>("stage").at(0);
  EXPECT_EQ(stage.Score, 50007);
  EXPECT_EQ(stage.Nickname, root->UserInfo->Nickname);
  EXPECT_EQ(stage.PlayerLevel, 12);
  EXPECT_EQ(stage.CombatPower, root->GetAllCombatPower());
  ASSERT_THAT(stage.HeroSkills, SizeIs(5));
  EXPECT_EQ(stage.HeroSkills[0].value().LV, 7);
  EXPECT_FALSE(stage.HeroSkills[1]);
  EXPECT_EQ(stage.Coworkers.at(1).value().ID, 1);
  EXPECT_EQ(List<KillRankData>("battlepower").at(0).Score, 9e9);
  EXPECT_EQ(List<TowerRankData>("infinity_tower").at(0).HeroSkills.at(0).value().ID, 1);
  EXPECT_EQ(List<WorldBossRankData>("worldboss2", true).at(0).WorldBossDragons.at(0).value().ID, 3);

  Await([&](bool& done) {
    http->EnterWorldBoss([&](const Json& rankers, std::int64_t score, int rank, std::int64_t total, int result) {
      done = WorldBossRankData().Read(rankers.Items().at(0), false) && score == 1e15 && rank == 1 && total > score &&
             result == 0;
    });
  });
  server.Control().Add({.path = "/enter", .result = -8});
  Await([&](bool& done) {
    http->EnterWorldBoss(
        [&](const Json&, std::int64_t, int rank, std::int64_t, int result) { done = rank == -1 && result == -8; });
  });
  EXPECT_EQ(Taken(), "veil bare veil bare ");
}

TEST_F(RanksTest, WritesEachKindOfTeam) {
  UserData& user = *root->UserData;
  user.CustomizeDic = {{CustomizeType::Weapon, 500001}};
  http->UpdateTowerDeck();
  const std::string tower = fmt::format(
      R"({{"SkillList":[{{"ID":1,"Level":7,"ExpVal":0,"ContNew":[0,0,0]}},null,)"
      R"({{"ID":0,"Level":1,"ExpVal":0,"ContNew":[0,0,0]}},null,null],"CoworkerList":null,"DragonIdx":0,)"
      R"("CustomizeDic":{{"Weapon":500001}},"CombatPower":{},"HeroClass":0,"PlayerLevel":12,"ProfileIcon":0}})",
      root->GetAllCombatPower());
  EXPECT_THAT(
      Received("/deck"),
      ElementsAre(Json::MakeObject({{"infinity_tower_deck", Json::MakeList({R"({"SIMPLE":[1,0,"4635"]})", tower})}})));
  EXPECT_EQ(user.TowerSkillList, user.HeroSkillList);
  user.HeroSkillList[0] = -1;
  http->UpdateTowerDeck();
  EXPECT_EQ(ReceivedDeck("infinity_tower_deck").Write(), tower) << "a tower team that has a card stays";

  user.WorldBossDragonList = {-1, 3};
  http->UpdateWorldBossRank(1);
  EXPECT_EQ(ReceivedDeck("worldboss_deck")["WorldBossDragonIdx"].Write(), "[-1,1]");

  user.PVPDragonIdx = -1;
  http->UpdateMyPVPDeck();
  const Json arena = ReceivedDeck("herowar_deck");
  EXPECT_EQ(arena["PlayerLevel"].Write() + arena["Dragon"].Write(), "0null");
  EXPECT_EQ(arena["DragonStatData"].Write(), ToJsonText(StatData()));
  EXPECT_EQ(arena["StatData"]["EntireHP"].AsNumber<double>(), std::trunc(root->GetHeroHP()));
}

TEST_F(RanksTest, PostsTheArenaDragonAsItFightsWithTheCurrentOnesTraining) {
  UserData& user = *root->UserData;
  const CharacterData& row =
      *root->GameData->GetTableDataByID<CharacterData>(root->TransformationData->GetData(0)->CharacterKey);
  const auto relics = root->GameData->TableDataDic<DragonRelicData>();
  const DragonRelicData& relic = *std::ranges::find(relics, RelicType::ATK, &DragonRelicData::RelicType);
  root->AddDragonRelicCard(relic.ID);
  user.DragonRelicList[0] = relic.ID;
  user.DragonLevel = 11;
  user.CurrDragonIdx = 1;
  user.DragonList[1].DragonTrainingStat = {2, 2, 2};
  const float trained = root->GetTrainedDragonStat(DragonTrainingStat::ATK, 1);
  ASSERT_GT(trained, 0);
  EXPECT_FLOAT_EQ(StatData::OfDragon(0).MaxAtkPower,
                  (row.ATK + 10 * row.ATKMOD + trained) * (1 + relic.StatValue / 100));
}

TEST_F(RanksTest, FindsOpponentsForTheArena) {
  Await(
      [&](bool& done) { http->UpdatePVPRank(1234.9, [&](int rank, int league) { done = rank > 0 && league == 4; }); });
  EXPECT_EQ(root->Ranking->PVPRankInfo.myData->Score, 1234.9);
  EXPECT_EQ(Received("/ranking/update").at(0).Write(), R"({"type":"herowar","score":1234.0})");
  List<PVPPlayerData>("herowar");

  PVPPlayerData opponent;
  Await([&](bool& done) {
    http->GetEnemies("herowar", [&](const Json& list) { done = opponent.Read(list.Items().at(0)); });
  });
  EXPECT_EQ(opponent.PlayerLevel, 0);
  EXPECT_TRUE(opponent.Dragon);
  EXPECT_NE(opponent.CharacterStatData.MaxAtkPower, StatData().MaxAtkPower);
  http->GetOtherPlayerData({std::stoi(opponent.AccountID)},
                           [&](const Json& list) { opponent.ReadProfile(Profile(list.Items().at(0))); });
  Settle();
  EXPECT_GT(opponent.PlayerLevel, 1);
  EXPECT_THAT(opponent.FusionRunes, SizeIs(6));

  opponent.ReadProfile(Profile(*Json::Parse(R"({"player_data":{"Pimbrook":{"DragonSword":900}}})")));
  EXPECT_EQ(opponent.DragonSword, -1);
  EXPECT_EQ(opponent.DragonSwordRune, std::vector(6, -1));
}

TEST_F(RanksTest, ReportsOnlyWhereAndWhenRanksAreOpen) {
  const auto report = [&] {
    http->UpdatePVPRank(1, nullptr);
    http->UpdateConsumeEventRank();
    http->UpdateStageRank();
    http->UpdateKillRank();
    http->UpdateTowerRank(1);
    std::vector<std::string> types;
    for (const Json& body : Received("/ranking/update")) types.push_back(body["type"].AsText());
    return types;
  };
  root->UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "-1");
  const auto window = root->HUD->ContentUI->StageRankPopup =
      Template::Find("Popup/StageRankPopup")->Make<StageRankPopup>();
  EXPECT_THAT(report(), IsEmpty());
  EXPECT_TRUE(window->ShouldUpdateKillRank && !window->ShouldUpdateStageRank);
  EXPECT_EQ(root->UserData->TowerSkillList, std::vector(5, -1));
  root->UserData->SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  EXPECT_THAT(report(), SizeIs(5));
  root->TimeManager->NowTime = TimeManager::ConvertKoreanDateToUnix("202506190855");
  server.Control().Add({.path = "/deck", .times = 3, .result = -4});
  EXPECT_THAT(report(), testing::UnorderedElementsAre("stage", "battlepower", "infinity_tower"));
  EXPECT_EQ(Taken(), "") << "a refused team does not end the game";
}

TEST_F(RanksTest, ALostReportOfAFightIsSentBeforeItsListIsAskedForInTheSameWeek) {
  const auto lose = [&](int floor) {
    server.Control().Add(LostReport);
    http->UpdateTowerRank(floor);
    Settle();
    Received("/ranking/update");
  };
  lose(7);
  EXPECT_EQ(Ask("infinity_tower"), std::pair(1ul, 7l));
  EXPECT_EQ(Ask("infinity_tower"), std::pair(0ul, 7l));
  lose(9);
  root->TimeManager->NowTime += 7 * 86400;
  EXPECT_EQ(Ask("infinity_tower"), std::pair(0ul, 7l));

  http->UpdateTowerRank(11);
  root->TimeManager->NowTime += 7 * 86400;
  EXPECT_THAT(Received("/ranking/update"), IsEmpty()) << "the season ended before the save";
}

TEST_F(RanksTest, DamageWhoseAnswerWasLostIsSentAgainWhileItCountsAndAddedOnce) {
  int guild = 0;
  http->CreateGuild("Ours", 1, 1, [&](bool, int, Held<GuildData> founded) { guild = founded->id; });
  Settle();
  http->UpdateGuildBossDamage(100, guild, {});
  http->UpdateGuildDungeonDamage(100, guild, {});
  const std::vector<OpenReport> reports = OpenReport::LoadAll();
  Settle();
  OpenReport::SaveAll(reports);

  // From Sunday to Wednesday.
  server.Control().SetClockOffset(3 * 86400);
  root->TimeManager->NowTime += 3 * 86400;
  Login("ann");
  Received("");
  http->SendOpenReports();
  EXPECT_THAT(Received("/update_damage"), SizeIs(1));
  Json ranks;
  http->GetGuildBossRankers(guild, false, [&](const Json& rankers, bool) { ranks = rankers; });
  Settle();
  EXPECT_EQ(ranks.Items().at(0)["boss_damage_amount"].AsNumber<double>(), 100);
}

TEST_F(RanksTest, DamageThatWaitsForTheConnectionCountsForNoLaterDay) {
  int guild = 0;
  http->CreateGuild("Ours", 1, 1, [&](bool, int, Held<GuildData> founded) { guild = founded->id; });
  Settle();
  server.Control().Add({.path = "update_damage", .times = 1000, .httpStatus = 503});
  http->UpdateGuildDungeonDamage(100, guild, {});
  http->UpdateGuildBossDamage(100, guild, {});
  EXPECT_TRUE(WaitFor([&, sent = 0]() mutable {
    for (const ServerRequest& request : server.Control().TakeRequests()) sent += request.path.ends_with("_damage");
    return sent >= 2;
  }));
  // The clock stands until the server has told the time.
  root->TimeManager->checkingServerTime = true;
  server.Control().SetClockOffset(86400);
  const double end = Time::RealNow() + 1;
  EXPECT_TRUE(WaitFor([&] { return Time::RealNow() > end; }));
  while (server.Control().TakeFault("update_damage")) continue;
  server.Control().TakeRequests();
  root->TimeManager->NowTime += 86400;
  root->TimeManager->checkingServerTime = false;
  EXPECT_THAT(Received("/guild/dungeon/update_damage"), IsEmpty());
  Json ranks;
  http->GetGuildBossRankers(guild, false, [&](const Json& rankers, bool) { ranks = rankers; });
  Settle();
  EXPECT_EQ(ranks.Items().at(0)["boss_damage_amount"].AsNumber<double>(), 100);
  EXPECT_THAT(Taken(), testing::Not(testing::HasSubstr("quit")));
}

TEST_F(RanksTest, DamageOfAnEarlierRunCountsForNoLaterDayEither) {
  constexpr std::int64_t day = 86400;
  const std::int64_t fought = root->TimeManager->NowTime, midnight = (fought / day + 1) * day;
  for (const auto& [arrival, sends] : {std::pair(midnight - 1, 1), {midnight, 0}}) {
    OpenReport::SaveAll({{"request", "/guild/dungeon/update_damage", "{}", fought}});
    root->TimeManager->NowTime = fought;
    // The clock stands until the server has told the time.
    root->TimeManager->checkingServerTime = true;
    http->SendOpenReports();
    root->TimeManager->NowTime = arrival;
    root->TimeManager->checkingServerTime = false;
    EXPECT_THAT(Received("/guild/dungeon/update_damage"), SizeIs(sends));
  }
}

TEST_F(RanksTest, EachFightHasASaveOfItsOwnAlsoWhileTheClockStands) {
  http->UpdateTowerRank(7);
  http->UpdateTowerRank(8);
  http->UpdateWorldBossDamage(nullptr, 100);
  http->UpdateMyRank("worldboss2", 100, nullptr);
  http->UpdateTowerRank(9);
  const std::vector<OpenReport> reports = OpenReport::LoadAll();
  ASSERT_THAT(reports, SizeIs(5));
  std::set<std::string> saves;
  for (const OpenReport& report : reports) saves.insert(report.SavedBy);
  EXPECT_THAT(saves, SizeIs(4));
  EXPECT_EQ(reports[2].SavedBy, reports[3].SavedBy);

  // Without a connection, all of them may yet be looked for in the state.
  for (int floor = 10; floor < 30; ++floor) http->UpdateTowerRank(floor);
  for (const OpenReport& report : OpenReport::LoadAll())
    EXPECT_THAT(root->UserData->SettledClaims, Contains(report.SavedBy));
}

TEST_F(RanksTest, AFloorOfAnEndedSeasonIsNoScoreOfTheNextOneThoughTheClockHasStood) {
  root->TimeManager->checkingServerTime = true;
  http->UpdateTowerRank(7);
  EXPECT_TRUE(WaitFor([] { return OpenReport::LoadAll().at(0).SavedBy.empty(); }));
  root->TimeManager->NowTime += 7 * 86400;
  root->TimeManager->checkingServerTime = false;
  Settle();
  EXPECT_THAT(Received("/ranking/update"), IsEmpty());

  // The same holds for a lost report that is repeated when its list is asked for. The list still opens.
  server.Control().Add(LostReport);
  http->UpdateTowerRank(8);
  Received("");
  root->TimeManager->checkingServerTime = true;
  long score = -1;
  http->GetTopRankers(
      "infinity_tower", [&](const Json&, const Json&, int, std::int64_t myScore, int) { score = myScore; }, false);
  const double end = Time::RealNow() + 1;
  EXPECT_TRUE(WaitFor([&] { return Time::RealNow() > end; }));
  root->TimeManager->NowTime += 7 * 86400;
  root->TimeManager->checkingServerTime = false;
  EXPECT_THAT(Received("/ranking/update"), IsEmpty());
  EXPECT_EQ(score, 0);
}

TEST_F(RanksTest, WhoAsksForAListHearsInTimeThatThereIsNoConnectionWhateverIsStillToBeSaved) {
  // With the real transport, answers would take seconds of the game's clock on a slow machine.
  http->Transport = std::make_unique<SteppedTransport>(0, 1);
  server.Control().Add({.times = 100, .httpStatus = 503});
  http->UpdateTowerRank(7);
  const double start = Time::RealNow();
  http->GetTopRankers("infinity_tower", [](auto&&...) {}, true);
  EXPECT_TRUE(WaitFor([&] { return trace.find("lost") != trace.npos; }));
  EXPECT_LT(Time::RealNow() - start, 15);
}

TEST_F(RanksTest, AStartGoesOnWhenItsOpenReportsDoNotGetThrough) {
  for (const Fault& fault :
       {Fault{.path = "/toprankers", .result = -4}, {.path = "/toprankers", .times = 5, .httpStatus = 503}}) {
    server.Control().Add(LostReport);
    http->UpdateTowerRank(7);
    Settle();
    server.Control().Add(fault);
    http->SendOpenReports();
    Settle();
    EXPECT_EQ(Taken(), "");
  }
}

TEST_F(RanksTest, ARefusalThatConcernsTheSessionKeepsTheReport) {
  int floor = 0;
  for (const auto& [result, isKept] : {std::pair(-15, true), {-11, true}, {-108, true}, {-4, false}}) {
    server.Control().Add({.path = "/ranking/update", .result = result});
    http->UpdateTowerRank(++floor);
    Settle();
    Received("/ranking/update");
    EXPECT_EQ(Ask("infinity_tower"), isKept ? std::pair(1ul, long(floor)) : std::pair(0ul, floor - 1l)) << result;
  }
}

TEST_F(RanksTest, LostArenaScoresAreSentOnlyWhileTheServerHasWhatTheFightsBeganWith) {
  const auto fight = [&](double score) {
    http->UpdatePVPRank(score, nullptr);
    Settle();
  };
  fight(1300);
  for (const double score : {1316, 1332}) {
    server.Control().Add(LostReport);
    fight(score);
  }
  Received("");
  EXPECT_EQ(Ask("herowar"), std::pair(2ul, 1332l));

  server.Control().Add(LostReport);
  fight(1348);
  // Another phone has won meanwhile.
  http->Send({.path = "/ranking/update", .body = R"({"type":"herowar","score":1364.0})"});
  Received("");
  EXPECT_EQ(Ask("herowar"), std::pair(0ul, 1364l));
}

TEST_F(RanksTest, TakesWhatOtherGamesSendWithCare) {
  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
  StageRankData player;
  const auto read = [&](const std::string& deck) {
    return player.Read(
        *Json::Parse(R"({"account_id":7,"nickname":"Ash","score":"12","rank":3,"stage_deck":)" + deck + "}"));
  };
  for (const char* deck : {"null", R"(["header"])", R"(["header","{"])", R"(["header",{"SkillList":[3]}])"})
    EXPECT_FALSE(read(deck)) << deck;
  ASSERT_TRUE(read(R"(["header",{"SkillList":[],"HeroClass":10,"CustomizeDic":{"Weapon":500000,"Hair":499999}}])"));
  EXPECT_EQ(fmt::format("{} {} {} {} {} {}", player.AccountID, player.Score, player.Rank, player.CombatPower,
                        player.PlayerLevel, player.DragonIdx),
            "7 12 3 12448 1 -1");
  EXPECT_EQ(player.HeroClass, HeroClass::Adventurer);
  EXPECT_THAT(player.CustomDic, IsEmpty());
}

}  // namespace
}  // namespace kestrune
