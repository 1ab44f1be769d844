#include <gmock/gmock.h>

#include "engine/base/Gzip.h"
#include "engine/base/Settings.h"
#include "engine/net/ScriptedTransport.h"
#include "harness/RunningGame.h"
#include "tests/game/net/OnlineTest.h"

// The local server would follow the client into any mistake, so these hold the requests against the protocol's own
// words.

namespace kestrune {
namespace {

using testing::HasSubstr;
using Topic = UserData::DataType;

class WireFormTest : public OnlineTest {
 protected:
  WireFormTest() : OnlineTest([] { return RunningGame::Start(); }) { http->accessToken = "old"; }

  const HttpCall& Last() const { return wire.Calls.back(); }
  std::string LastHeader(std::string_view name) const {
    const auto found = std::ranges::find(Last().headers, name, &HttpHeader::name);
    return found == Last().headers.end() ? "" : found->value;
  }

  ScriptedTransport& wire = static_cast<ScriptedTransport&>(*http->Transport);
};

TEST_F(WireFormTest, EachTopicGoesToItsTableInItsForm) {
  UserData& user = *root->UserData;
  user.Exp = 100000;
  user.HeroSkillList = {1, -1, -1, -1, -1};
  user.JewelDict = {{7, 2}};
  user.DragonSwordRuneDict = {{3, 1}};
  user.DragonRelicDic.clear();
  user.CoworkerDic.clear();
  user.HeroSkillDic.clear();
  user.CoworkerDic[4].ID = 4;
  user.HeroSkillDic[5].ID = 5;
  user.DragonRelicDic[6].ID = 6;
  // How the entry begins, and what else stands in it.
  const std::tuple<Topic, const char*, const char*> cases[] = {
      {Topic::Property, R"("player_data","data":{"Pimbrook":{"PlayerLevel":1,)", R"("Exp":100000.0,)"},
      {Topic::Property, R"("player_data")", R"("HeroSkillList":"[1,-1,-1,-1,-1]")"},
      {Topic::Equipment, R"("gear","data":{")", ""},
      {Topic::Coworker, R"("Quibol_collect","data":{"4":{)", ""},
      {Topic::HeroSkill, R"("skill_collect","data":{"5":{)", ""},
      {Topic::Dragon, R"("vehicle","data":[{)", ""},
      {Topic::Quest, R"("quest","data":{")", ""},
      {Topic::Time, R"("seven_days","data":{")", R"("BoxLevelUpTime":"0")"},
      {Topic::Customize, R"("costume","data":{")", ""},
      {Topic::ContentInit, R"("contents_open","data":{")", ""},
      {Topic::DragonSwordRune, R"("rune","data":{"3":1}})", ""},
      {Topic::DragonRelic, R"("gem","data":{"6":{)", ""},
      {Topic::Farm, R"("castle_farm","data":{")", ""},
      {Topic::Lab, R"("castle_lab","data":{")", R"("LabDic":"{)"},
      {Topic::Temple, R"("castle_shrine","data":{")", ""},
      {Topic::Store, R"("store","data":{")", ""},
      {Topic::DragonTrip, R"("hunting","data":[{)", ""},
      {Topic::Jewel, R"("block","data":{"7":2}})", ""},
      {Topic::Fishing, R"("castle_ruins","data":{")", ""},
      {Topic::Cook, R"("castle_house","data":{")", ""},
      {Topic::AD, R"("treasurebox_levelup","data":{")", R"("DungeonAds":[2,2,2,2,2])"},
      {Topic::UserInfo, R"("unit","data":{")", R"("BoxLevel":1,)"},
      {Topic::EventQuest, R"("asset_consume","data":{")", ""},
      {Topic::BlockedUser, R"("dice_board","data":[]})", ""},
      {Topic::DailyFree, R"("wing","data":{")", R"("SRankFree":0)"},
      {Topic::PVPRecords, R"("arena","data":[]})", ""},
      {Topic::DragonSword, R"("godweapon","data":{")", ""},
      {Topic::DailyQuest, R"("levelup","data":{")", ""},
      {Topic::WeeklyQuest, R"("player_battle","data":{")", ""},
      {Topic::RouletteQuest, R"("skill_battle","data":{")", ""},
  };
  wire.OnCall = [](const HttpCall&) { return HttpReply::Make(200, R"({"result":0})"); };
  for (const auto& [topic, start, inside] : cases) {
    http->UpdateSaveDatasSynchronously({}, {topic});
    const std::string body = LastHeader("Content-Encoding").empty() ? *Last().body : *Gzip::Decompress(*Last().body);
    EXPECT_THAT(body, testing::StartsWith(std::string(R"({"savedata":[{"type":)") + start));
    EXPECT_THAT(body, HasSubstr(inside));
  }
}

TEST_F(WireFormTest, RequestsHaveTheirPathsAndBodies) {
  root->UserData->Dia = 1000000;
  const std::tuple<std::function<void()>, const char*, const char*> cases[] = {
      {[&] { http->CheckAccount("ann", {}); }, "/auth/check/player_id", R"({"player_id":"ann"})"},
      {[&] { http->UpdateAssetData({}, {Item::Dia}, false); }, "/user/update_assets",
       R"({"assets":[{"index":300002,"value":1000000}]})"},
      {[&] { http->UpdateGuildBossDamage(100000, 7, {}); }, "/guild/boss/update_damage",
       R"({"guild_id":7,"damage":"100000"})"},
      {[&] { http->UpdateGuildDungeonDamage(3e12, 7, {}); }, "/guild/dungeon/update_damage",
       R"({"guild_id":7,"damage":"3000000000000"})"},
  };
  wire.OnCall = [](const HttpCall&) { return HttpReply::Make(200, R"({"result":0})"); };
  for (const auto& [send, path, body] : cases) {
    send();
    // The report of a fight is sent only after its save.
    WaitFor([&] { return Last().address == http->URL + path; });
    EXPECT_EQ(Last().address, http->URL + path);
    EXPECT_EQ(Last().body, body);
  }

  http->login_token = "T";
  Settings::SetText("DeviceNumber", "12345678901");
  http->Login("ann", "guest", "Ann", {}, 2);
  EXPECT_THAT(*Last().body,
              testing::EndsWith(R"(,"login_token":"T","did":"12345678901","player_id":"ann",)"
                                R"("login_type":"guest","nickname":"Ann","platform":"Pellum","channel":2})"));
  EXPECT_EQ(LastHeader("Authorization"), "");
}

TEST_F(WireFormTest, TheRequestAfterAChangeOfGuildCarriesTheNewToken) {
  int tokens = 0;
  wire.OnCall = [&](const HttpCall&) {
    return HttpReply::Make(200, fmt::format(R"({{"result":0,"data":{{"guild":{{"id":7}},"guild_id":7,"accessToken":)"
                                            R"({{"accessToken":"t{}","accessTokenExpiredAt":9}}}}}})",
                                            ++tokens));
  };
  const std::function<void()> changes[] = {[&] { http->CreateGuild("Owls", 1, 1, {}); },
                                           [&] { http->JoinGuild(7, {}); }, [&] { http->LeaveGuild(7, {}); }};
  for (const auto& change : changes) {
    change();
    Step();
    Step();
    const int given = tokens;
    http->SearchGuild("any", {});
    EXPECT_EQ(LastHeader("Authorization"), fmt::format("Bearer t{}", given));
  }
}

TEST_F(WireFormTest, NoRequestWaitsForEver) {
  http->PingCheck({});
  EXPECT_EQ(Last().timeLimit, 20);
  http->UpdateAssetDataSynchronously({}, {Item::Dia});
  EXPECT_THAT(Last().timeLimit, testing::AllOf(testing::Gt(0), testing::Le(2.5)));
}

}  // namespace
}  // namespace kestrune
