#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <thread>

#include "engine/base/Files.h"
#include "engine/base/Gzip.h"
#include "engine/scene/ContentFiles.h"
#include "server/GameServer.h"
#include "server/TestControl.h"
#include "tests/server/Client.h"

namespace kestrune {
namespace {

constexpr const char* profile =
    R"({"Pimbrook":{"PlayerLevel":7,"Exp":12.5,"CurrentStage":3,"EquippedList":"[-1]","Nickname":"Ann"}})";

std::string SaveBody(const std::string& table, const std::string& document) {
  return fmt::format(R"({{"savedata":[{{"type":"{}","data":{}}}]}})", table, document);
}

struct GameServerTest : testing::Test {
  std::int64_t time = 1'750'000'000;
  GameServer server{{.clock = [this] { return time; }, .testControl = true}};
  Client client{server};

  // Another player who is in the world's channel too.
  Client Other(const std::string& player) {
    Client other(server);
    other.Login(player);
    return other;
  }
};

TEST_F(GameServerTest, KeepsWhatAPlayerSaves) {
  EXPECT_EQ(client.Login("ann")["user"]["assets"].Items().size(), 0u);
  const std::string question = R"({"savedata":["player_data","vehicle","gear"]})";
  EXPECT_TRUE(client.Ask("/user/get/savedata", question).IsNull());

  client.Ask("/user/update/savedata", SaveBody("player_data", profile));
  client.Ask("/user/update/savedata", SaveBody("vehicle", "[1,2]"));
  client.Ask("/user/update/savedata", SaveBody("vehicle", "[3]"));
  client.Ask("/user/update_assets",
             R"({"assets":[{"index":300001,"value":9000000000000},{"index":300060,"value":1}]})");

  client.Login("ann");
  EXPECT_EQ(client.Ask("/user/get/savedata", question).Write(),
            fmt::format(R"({{"player_data":{},"vehicle":[3],"gear":null}})", profile));
  EXPECT_EQ(client.Login("ann")["user"]["assets"].Write(),
            R"([{"index":300001,"value":9000000000000},{"index":300060,"value":1}])");
  const auto seen =
      Other("bob").Ask("/user/get/player_data", fmt::format(R"({{"account_id_arr":[{},1000000]}})", client.account));
  EXPECT_EQ(seen.Items()[0]["player_data"].Write(), profile);
  EXPECT_TRUE(seen.Items()[1]["player_data"].IsNull());
}

TEST_F(GameServerTest, UnpacksGzipBodies) {
  client.Login("ann");
  client.encoding = "gzip";
  client.Ask("/user/update/savedata", Gzip::Compress(SaveBody("player_data", profile)));
  EXPECT_EQ(client.Send("POST", "/api/v1/user/update/savedata", "not gzip").status, 400);
}

TEST_F(GameServerTest, RefusesWhatIsMalformed) {
  client.Login("ann");
  const std::pair<const char*, std::string> requests[] = {
      {"/user/update/savedata", "{\"savedata\":["},
      {"/user/update/savedata", "{}"},
      {"/user/update/savedata", SaveBody("no_such_table", "{}")},
      {"/user/update/savedata", SaveBody("vehicle", "{}")},
      {"/user/update/savedata", SaveBody("player_data", "{}")},
      {"/user/update/savedata", SaveBody("player_data", R"({"Pimbrook":{"PlayerLevel":1}})")},
      {"/user/update_assets", R"({"assets":[{"index":300003,"value":1}]})"},
      {"/user/update_assets", R"({"assets":[{"index":300001,"value":1.5}]})"},
      {"/user/update/gamelog", R"({"log":{"Login":1},"log_time":1,"type":15})"},
      {"/user/update/deck", R"({"stage_deck":["only the header"]})"},
      {"/user/update/deck", R"({"no_deck":["{}","{\"SkillList\":[]}"]})"},
      {"/ranking/update", R"({"type":"no_ranking","score":1.0})"},
      {"/guild/boss/update_damage", R"({"guild_id":0,"damage":"many"})"},
      {"/shop/check_purchase", R"({"store":"google","index":"6","product_id":"pack_7"})"},
  };
  for (const auto& [path, body] : requests) EXPECT_EQ(client.Result(path, body), -4) << path << ' ' << body;
  EXPECT_TRUE(client.Ask("/user/get/savedata", R"({"savedata":["player_data"]})").IsNull());
}

TEST_F(GameServerTest, TakesOnlyTheTokenOfTheLastLogin) {
  EXPECT_EQ(client.Result("/user/ping"), -11);
  client.Login("ann");
  const std::string first = client.token;
  const Json renewed = client.Ask("/auth/refresh_token")["accessToken"];
  client.Ask("/user/ping");  // others may still be under way with the old one
  client.token = renewed["accessToken"].AsText();
  client.Ask("/user/ping");

  Client otherDevice = Other("ann");
  EXPECT_EQ(client.Result("/user/ping"), -11);
  client.token = first;
  EXPECT_EQ(client.Result("/user/ping"), -11);

  time = renewed["accessTokenExpiredAt"].AsNumber<std::int64_t>();
  EXPECT_EQ(otherDevice.Result("/user/ping"), -12);
  EXPECT_EQ(client.Result("/auth/refresh_token"), -11);
  otherDevice.token = otherDevice.Ask("/auth/refresh_token")["accessToken"]["accessToken"].AsText();
  otherDevice.Ask("/user/ping");
}

TEST_F(GameServerTest, AnswersARepeatedRequestWithoutDoingItAgain) {
  const Json mails = client.Login("ann")["user"]["mails"];
  const std::string claim = fmt::format(R"({{"mails":[{}]}})", mails.Items()[0]["id"].NumberText());
  server.Control().Add({.path = "/mails/get_reward", .cut = Fault::Cut::Reply});
  client.requestId = "one";
  EXPECT_EQ(client.Send("POST", "/api/v1/mails/get_reward", claim).status, 0);
  // The token may have been renewed between the two.
  client.requestId = "";
  client.token = client.Ask("/auth/refresh_token")["accessToken"]["accessToken"].AsText();
  client.requestId = "one";
  EXPECT_EQ(client.Ask("/mails/get_reward", claim)["success_id_arr"].Items().size(), 1u);
  client.requestId = "two";
  EXPECT_EQ(client.Ask("/mails/get_reward", claim)["failed_id_arr"].Items().size(), 1u);
}

TEST_F(GameServerTest, MovesAnAccountWithItsState) {
  client.Login("guest", -1);
  client.Ask("/user/update/savedata", SaveBody("player_data", profile));
  client.Ask("/auth/change/channel", R"({"channel":1})");
  const int moved = client.account;
  client.Login("guest", -1);
  EXPECT_EQ(client.account, moved) << "a device that missed the move finds the account all the same";
  client.Ask("/auth/link_account", R"({"player_id":"google-1","login_type":"google"})");
  const Json accounts = client.Ask("/auth/check/player_id", R"({"player_id":"google-1"})")["info"];
  EXPECT_EQ(accounts.Write(), fmt::format(R"([{{"account_id":{},"channel":1}}])", client.account));
  EXPECT_EQ(client.Ask("/auth/check/player_id", R"({"player_id":"guest"})")["info"].Items().size(), 0u);
  client.Login("google-1", 1);
  EXPECT_FALSE(client.Ask("/user/get/savedata", R"({"savedata":["player_data"]})").IsNull());

  EXPECT_EQ(Other("bob").Result("/auth/link_account", R"({"player_id":"google-1","login_type":"google"})"), -4);
  client.Ask("/auth/delete_account");
  EXPECT_EQ(client.Ask("/auth/check/player_id", R"({"player_id":"google-1"})")["info"].Items().size(), 0u);

  for (const int channel : {1, 2, 1}) {
    client.Login("google-1", channel);
    time++;
  }
  EXPECT_EQ(client.Ask("/auth/check/player_id", R"({"player_id":"google-1"})")["info"].Items().back()["channel"],
            Json(1))
      << "another device loads the hero played last";
}

TEST_F(GameServerTest, GivesANicknameOnce) {
  client.Login("ann");
  client.Ask("/user/change_nickname", R"({"nickname":"Ann"})");
  EXPECT_EQ(client.Login("ann")["user"]["nickname"].AsText(), "Ann");
  EXPECT_NE(client.Login("ann", 2)["user"]["nickname"], Other("cid").Login("cid")["user"]["nickname"]);
  EXPECT_FALSE(Other("bob").Post("/user/change_nickname", R"({"nickname":"Ann"})")["message"].AsText().empty());
}

std::vector<int> Numbers(const Json& list, const char* member) {
  std::vector<int> numbers;
  for (const Json& item : list.Items()) numbers.push_back(static_cast<int>(item[member].AsNumber<double>()));
  return numbers;
}

TEST_F(GameServerTest, RanksPlayersAmongRivals) {
  client.Login("ann");
  const std::string type = R"({"type":"herowar"})";
  EXPECT_EQ(client.Ask("/ranking/get/toprankers", type)["my_rank"].AsNumber<int>(), -1);

  client.Ask("/user/update/deck", R"({"herowar_deck":["header","{\"SkillList\":[null]}"]})");
  const Json report = client.Ask("/ranking/update", R"({"type":"herowar","score":650.0})");
  const Json ranking = client.Ask("/ranking/get/toprankers", type);
  EXPECT_EQ(report["my_league"], ranking["my_league"]);
  const int rank = ranking["my_rank"].AsNumber<int>();
  const Json& own = ranking["top_rankers"].Items().at(rank);
  EXPECT_EQ(own["account_id"].AsNumber<int>(), client.account);
  EXPECT_EQ(own["herowar_deck"].Write(), R"(["header","{\"SkillList\":[null]}"])");
  const auto scores = Numbers(ranking["top_rankers"], "score");
  EXPECT_THAT(scores, testing::SizeIs(50));
  EXPECT_TRUE(std::ranges::is_sorted(scores, std::greater()));
  for (const Json& league : ranking["top_rankers_per_league"].Items()) EXPECT_EQ(league.Items().size(), 3u);

  const Json opponents = client.Ask("/ranking/get/enemy", type)["enemies"];
  EXPECT_THAT(Numbers(opponents, "rank"), testing::Each(testing::AllOf(testing::Ge(rank - 8), testing::Le(rank + 8))));
  EXPECT_THAT(Numbers(opponents, "account_id"), testing::Not(testing::Contains(client.account)));

  time += 7 * 86400;
  client.Login("ann");
  EXPECT_EQ(client.Ask("/ranking/get/toprankers", type)["my_rank"].AsNumber<int>(), -1);

  // Who is strong begins a week beside rivals of that strength, not at the foot of the list.
  client.Ask("/user/update/deck", R"({"herowar_deck":["header","{\"SkillList\":[null],\"CombatPower\":1000000}"]})");
  const Json week = client.Ask("/ranking/get/toprankers", type);
  const int place = week["my_rank"].AsNumber<int>();
  ASSERT_THAT(place, testing::AllOf(testing::Gt(0), testing::Lt(50)));
  EXPECT_EQ(week["top_rankers"].Items().at(place)["score"].AsNumber<double>(), week["my_score"].AsNumber<double>());
}

TEST_F(GameServerTest, AddsUpTheDamageToTheWorldBossOfTheDay) {
  client.Login("ann");
  const Json before = client.Ask("/ranking/worldboss/enter");
  const std::string damage =
      fmt::format(R"({{"worldboss_id":{},"damage":1500.0}})", before["worldboss_id"].NumberText());
  client.Ask("/ranking/worldboss/update_damage", damage);
  client.Ask("/ranking/worldboss/update_damage", damage);
  const Json after = client.Ask("/ranking/worldboss/enter");
  EXPECT_EQ(after["my_score"].AsNumber<int>(), 3000);
  EXPECT_EQ(after["worldboss_damage"].AsNumber<std::int64_t>() - before["worldboss_damage"].AsNumber<std::int64_t>(),
            3000);

  // A fight over midnight counts for the boss at which it began.
  time += 86400;
  client.Login("ann");
  client.Ask("/ranking/worldboss/update_damage", damage);
  EXPECT_EQ(client.Ask("/ranking/worldboss/enter")["my_score"].AsNumber<int>(), 0);
  time -= 86400;
  EXPECT_EQ(client.Ask("/ranking/worldboss/enter")["my_score"].AsNumber<int>(), 4500);

  // A later run of the game repeats a report whose answer was lost.
  for (const int hours : {0, 5}) {
    time += hours * 3600;
    client.Login("ann");
    client.requestId = "one";
    client.Ask("/ranking/worldboss/update_damage", damage);
    client.requestId = "";
  }
  EXPECT_EQ(client.Ask("/ranking/worldboss/enter")["my_score"].AsNumber<int>(), 6000);
}

TEST_F(GameServerTest, RunsGuilds) {
  client.Login("ann");
  Client bob = Other("bob");
  const Json guild = client.Ask("/guild/create", R"({"name":"Night Shift","flag":2,"emblem":3})")["guild"];
  const std::string id = guild["id"].NumberText(), own = "{\"guild_id\":" + id + "}";
  EXPECT_EQ(bob.Result("/guild/create", R"({"name":"Night Shift","flag":2,"emblem":3})"), -20);
  EXPECT_EQ(bob.Result("/guild/info", own), -202);
  EXPECT_EQ(bob.Ask("/guild/search", R"({"name":"night"})")["guilds"].Items()[0]["member_count"].AsNumber<int>(), 1);

  // An outage may lie between a request and its repeat.
  bob.requestId = "join";
  bob.Ask("/guild/join", own);
  time += 1200;
  bob.Ask("/guild/join", own);
  bob.requestId = "";
  EXPECT_EQ(bob.Result("/guild/join", own), -201);
  EXPECT_EQ(client.Result("/guild/leave", own), -205);
  const std::string ann = fmt::format(R"({{"guild_id":{},"target_account_id":{}}})", id, client.account);
  EXPECT_EQ(bob.Result("/guild/withdraw", ann), -208);
  client.Ask("/guild/delegate", fmt::format(R"({{"guild_id":{},"target_account_id":{}}})", id, bob.account));
  client.requestId = "gift";
  for (const int outage : {0, 1800}) {
    time += outage;
    EXPECT_EQ(client.Ask("/guild/update_exp", fmt::format(R"({{"guild_id":{},"exp":10}})", id)).Write(),
              R"({"guild_exp":10,"member_point":10})");
  }
  client.requestId = "";
  EXPECT_EQ(Numbers(bob.Ask("/guild/info", own)["guild"]["members"], "account_id"),
            (std::vector{bob.account, client.account}));
  EXPECT_EQ(bob.Login("bob")["user"]["guild_id"].NumberText(), id);

  bob.Ask("/guild/withdraw", ann);
  EXPECT_EQ(client.Result("/guild/info", own), -202);
  EXPECT_EQ(client.Result("/guild/update_exp", R"({"guild_id":0,"exp":10})"), -202);
  bob.Ask("/guild/leave", own);
  EXPECT_EQ(client.Ask("/guild/search", R"({"name":"night"})")["guilds"].Items().size(), 0u);
}

TEST_F(GameServerTest, AGuildOutlivesItsMastersAccount) {
  client.Login("ann");
  Client bob = Other("bob");
  const Json guild = client.Ask("/guild/create", R"({"name":"G","flag":1,"emblem":1})")["guild"];
  const std::string own = "{\"guild_id\":" + guild["id"].NumberText() + "}";
  bob.Ask("/guild/join", own);
  client.Ask("/auth/delete_account");
  EXPECT_EQ(bob.Ask("/guild/info", own)["guild"]["members"].Items().at(0)["type"].AsNumber<int>(), 1);
}

TEST_F(GameServerTest, NobodyLeavesTheGuildsOfTheSeed) {
  time += 40 * 86400;
  client.Login("ann");
  client.Ask("/guild/join", R"({"guild_id":1})");
  const Json guild = client.Ask("/guild/info", R"({"guild_id":1})")["guild"];
  EXPECT_GT(guild["members"].Items().size(), 5u);
  for (const Json& member : guild["members"].Items())
    EXPECT_LT(time - member["last_logintime"].AsNumber<std::int64_t>(), 86400);
}

TEST_F(GameServerTest, RaisesTheLevelOfAFallenDungeonBoss) {
  client.Login("ann");
  const std::string id = client.Ask("/guild/create", R"({"name":"G","flag":1,"emblem":1})")["guild"]["id"].NumberText();
  const std::string own = "{\"guild_id\":" + id + "}";
  const Json first = client.Ask("/guild/dungeon/info", own);
  EXPECT_EQ(first["index"].AsNumber<int>(), 0);  // 15 June 2025 was a Sunday
  const auto damage = [&](const std::string& text) {
    client.Ask("/guild/dungeon/update_damage", fmt::format(R"({{"guild_id":{},"damage":"{}"}})", id, text));
  };
  damage("100");
  EXPECT_EQ(client.Ask("/guild/dungeon/info", own)["hp"].AsNumber<int>(), first["hp"].AsNumber<int>() - 100);
  damage(first["hp"].NumberText());
  EXPECT_EQ(client.Ask("/guild/dungeon/info", own)["level"].AsNumber<int>(), 2);
  EXPECT_EQ(Numbers(client.Ask("/guild/dungeon/rankers", own)["rankers"], "dungeon_damage_amount"),
            std::vector{first["hp"].AsNumber<int>() + 100});
  damage("1e300");
  EXPECT_GT(client.Ask("/guild/dungeon/info", own)["hp"].AsNumber<int>(), 0);
  time += 86400;
  client.Login("ann");
  EXPECT_EQ(client.Ask("/guild/dungeon/info", own)["level"].AsNumber<int>(), 1);
}

TEST_F(GameServerTest, SendsPurchasedGoodsByMailOnce) {
  client.Login("ann");
  const int mails = client.Ask("/mails/check_unread")["count"].AsNumber<int>();
  const Json purchase = client.Ask("/shop/check_purchase", R"({"store":"google","index":"6","product_id":"pack_6"})");
  EXPECT_EQ(client.Ask("/mails/check_unread")["count"].AsNumber<int>(), mails);
  const std::string notice = fmt::format(R"({{"purchase_token":"{}"}})", purchase["purchase_token"].AsText());
  for (int time = 0; time < 2; time++) EXPECT_EQ(client.Send("POST", "/store/paid", notice).status, 200);
  EXPECT_EQ(client.Send("POST", "/store/paid", R"({"purchase_token":"guess"})").status, 404);
  const Json box = client.Ask("/mails/refresh")["mails"];
  EXPECT_EQ(static_cast<int>(box.Items().size()), mails + 1);
  EXPECT_EQ(std::to_string(box.Items()[0]["purchase_id"].AsNumber<int>()), purchase["unique_id"].AsText());
  EXPECT_THAT(Numbers(box.Items()[0]["reward"], "index"), testing::ElementsAre(300044, 300036, 300002));
}

TEST_F(GameServerTest, GiftsGoAfterTwoWeeksAndBoughtGoodsNever) {
  client.Login("ann");
  const Json purchase = client.Ask("/shop/check_purchase", R"({"store":"google","index":"6","product_id":"pack_6"})");
  client.Send("POST", "/store/paid", fmt::format(R"({{"purchase_token":"{}"}})", purchase["purchase_token"].AsText()));
  time += 14 * 86400 - 10;
  client.Login("ann");
  EXPECT_EQ(client.Ask("/mails/check_unread")["count"].AsNumber<int>(), 2);
  time += 20;
  EXPECT_EQ(client.Ask("/mails/check_unread")["count"].AsNumber<int>(), 1);
  // A claim whose answer was lost still brings them when the player is back after months.
  const Json left = client.Ask("/mails/refresh")["mails"];
  const std::string claim = fmt::format(R"({{"mails":[{}]}})", left.Items().at(0)["id"].NumberText());
  client.requestId = "claim";
  const Json goods = client.Ask("/mails/get_reward", claim);
  time += 400 * 86400;
  client.requestId = "";
  client.Login("ann");
  client.requestId = "claim";
  EXPECT_EQ(client.Ask("/mails/get_reward", claim), goods);
}

TEST_F(GameServerTest, SendsRewardsForRankingsThatHaveEnded) {
  client.Login("ann");
  // Of the mails that name a rank.
  const auto titles = [&] {
    std::vector<int> numbers;
    const Json box = client.Ask("/mails/refresh")["mails"];
    for (const Json& mail : box.Items())
      if (mail["desc"].Find("arg")) numbers.push_back(mail["title"]["index"].AsNumber<int>());
    return numbers;
  };
  client.Ask("/ranking/update", R"({"type":"herowar","score":5000.0})");
  client.Ask("/ranking/update", R"({"type":"infinity_tower","score":3.0})");
  client.Ask("/guild/create", R"({"name":"G","flag":1,"emblem":1})");
  EXPECT_THAT(titles(), testing::IsEmpty());

  // From Sunday to Monday only the day's rankings end.
  time += 86400;
  client.Login("ann");
  EXPECT_THAT(titles(), testing::ElementsAre(96002));
  EXPECT_EQ(client.Ask("/mails/refresh")["mails"].Items()[0]["desc"]["arg"].Write(), "[1]");
  EXPECT_THAT(titles(), testing::ElementsAre(96002));

  // Her place in the arena stands until Wednesday.
  time += 7 * 86400;
  client.Login("ann");
  EXPECT_THAT(titles(), testing::UnorderedElementsAre(96002, 96002, 96002, 96002, 96003, 96001));

  // The tower's season has ended with the week, and its score earns nothing more.
  EXPECT_EQ(client.Ask("/ranking/get/toprankers", R"({"type":"infinity_tower"})")["my_score"].AsNumber<int>(), 0);
  time += 7 * 86400;
  client.Login("ann");
  EXPECT_THAT(titles(), testing::Contains(96001).Times(1));
}

TEST_F(GameServerTest, MisbehavesOnRequest) {
  client.Login("ann");
  TestControl& control = server.Control();
  control.Add({.path = "/user/ping", .times = 2, .httpStatus = 503});
  control.Add({.path = "/user/ping", .result = -15});
  control.Add({.path = "/user/ping", .cut = Fault::Cut::Request});
  control.Add({.path = "/user/ping", .unreadable = true});
  const auto ping = [&] { return client.Send("POST", "/api/v1/user/ping"); };
  EXPECT_EQ(ping().status, 503);
  EXPECT_EQ(ping().status, 503);
  EXPECT_EQ(client.Result("/user/ping"), -15);
  EXPECT_EQ(ping().status, 0);
  EXPECT_FALSE(Json::Parse(ping().body));
  // The same switches over HTTP, for tests that run the program.
  EXPECT_EQ(client.Send("POST", "/control/fault", R"({"path":"/user/ping","status":500})").status, 200);
  EXPECT_EQ(ping().status, 500);
  EXPECT_EQ(client.Send("POST", "/control/fault", R"({"status":1000})").status, 400);
  client.Send("POST", "/control/clock", R"({"offset":60})");
  EXPECT_EQ(client.Ask("/user/ping")["time"].AsNumber<std::int64_t>(), time + 60);

  control.TakeRequests();
  ping();
  const auto requests = control.TakeRequests();
  ASSERT_EQ(requests.size(), 1u);
  EXPECT_EQ(requests[0].Header("authorization"), "Bearer " + client.token);
}

TEST_F(GameServerTest, ListsAndServesTableArchives) {
  const Files::Path folder = Files::DataFolder() / "archives";
  Files::Write(folder / "AOS/13/tables.zip", "zipped");
  GameServer content{{.archiveFolder = folder}};
  Client device(content);
  const auto remote = [&] {
    return Json::Parse(device.Send("GET", "/api/v1/auth/remote_data").body).value()["data"]["remote"];
  };
  EXPECT_EQ(remote()["CDN"].Write(), R"({"AOS":[{"VER":13,"FILES":["tables.zip"]}],"IOS":[]})");
  EXPECT_EQ(device.Send("GET", "/content/AOS/13/tables.zip").body, "zipped");
  device.Send("HEAD", "/content/AOS/13/tables.zip");
  EXPECT_EQ(device.length, "6");
  EXPECT_EQ(device.Send("GET", "/content/AOS/../../secret").status, 404);

  content.Control().ChangeRemoteConfiguration(*Json::Parse(R"({"AUTOSAVETIME":"5","CDN":null})"));
  EXPECT_EQ(remote()["AUTOSAVETIME"].AsText(), "5");
  EXPECT_FALSE(remote().Find("CDN"));
}

TEST(GameServer, GivesNothingToOtherProgramsOnTheMachine) {
  const GameServer server{{.archiveFolder = ContentFiles::Folder() / "archives"}};
  Client ann(server), other(server);
  EXPECT_EQ(other.Send("GET", "/content//etc/passwd").status, 404);
  EXPECT_EQ(other.Send("POST", "/control/requests").status, 404);

  ann.Login("ann");
  ann.requestId = other.requestId = "one";
  ann.Ask("/auth/refresh_token");
  EXPECT_EQ(other.Result("/auth/refresh_token"), -11);

  for (const auto& header : {std::pair("Origin", "http://page.example"), std::pair("Host", "page.example:8300")}) {
    other.headers = {header};
    EXPECT_EQ(other.Send("GET", "/api/v1/auth/remote_data").status, 403);
  }
}

// The server as a program of its own, killed without a warning at the end.
class DoomedServer {
 public:
  explicit DoomedServer(const std::string& file) {
    const std::string program = ContentFiles::Folder().parent_path() / "kestrune-server";
    output = popen(fmt::format("trap '' XFSZ; echo $$; exec '{}' --port 0 --data '{}'", program, file).c_str(), "r");
    if (!output || std::fscanf(output, "%d %99s", &process, address) != 2) throw std::runtime_error("no server");
  }
  ~DoomedServer() {
    Tell(SIGKILL);
    pclose(output);
  }
  void Tell(int signal) const { kill(process, signal); }
  // As on a full disk, none of its files grows beyond this any more.
  void LimitFiles(std::uintmax_t bytes) const {
    const rlimit limit{bytes, bytes};
    if (prlimit(process, RLIMIT_FSIZE, &limit, nullptr) != 0) throw std::runtime_error("no limit");
  }

  char address[100] = {};

 private:
  std::FILE* output = nullptr;
  pid_t process = 0;
};

TEST(GameServer, RefusesAnInvalidPort) {
  const std::string program = ContentFiles::Folder().parent_path() / "kestrune-server";
  for (const char* port : {"65536", "-1", "abc", "83x", ""}) {
    const int status = std::system(fmt::format("timeout 60 '{}' --data '' --port '{}' 2>&1", program, port).c_str());
    EXPECT_EQ(WEXITSTATUS(status), 2) << port;
  }
}

TEST(GameServer, SaysThatItsDatabaseCannotBeOpened) {
  EXPECT_THAT([] { GameServer({.dataFile = "/sys/server.db"}); },
              testing::ThrowsMessage<std::runtime_error>("unable to open database file"));
}

TEST(GameServer, StillTakesTheLastSaveWhenItIsToldToEnd) {
  Files::MakeFolder(Files::DataFolder());
  const DoomedServer doomed(Files::DataFolder() / "server.db");
  Client client(std::string(doomed.address));
  client.Login("ann");
  doomed.Tell(SIGTERM);
  std::this_thread::sleep_for(std::chrono::milliseconds(500));
  EXPECT_EQ(client.Result("/user/update/savedata", SaveBody("player_data", profile)), 0);
}

TEST(GameServer, GoesOnSavingOnAFullDisk) {
  Files::MakeFolder(Files::DataFolder());
  const std::string file = Files::DataFolder() / "server.db";
  const DoomedServer doomed(file);
  Client client(std::string(doomed.address));
  client.Login("ann");
  doomed.LimitFiles(std::filesystem::file_size(file));
  constexpr int saves = 200;
  int refused = 0;
  for (int save = 1; save <= saves; ++save) {
    const auto body = SaveBody("vehicle", fmt::format("[{}]", save));
    // The game repeats a refused call. The server keeps the answer for each id, which takes room on the disk, too.
    client.requestId = std::to_string(save);
    while (client.Send("POST", "/api/v1/user/update/savedata", body).status != 200 && refused < saves) ++refused;
  }
  EXPECT_THAT(refused, testing::AllOf(testing::Ge(1), testing::Le(5)));
  EXPECT_EQ(client.Ask("/user/get/savedata", R"({"savedata":["vehicle"]})")["vehicle"].Write(), "[200]");
}

TEST(GameServer, HasRoomInItsJournalAtEveryStart) {
  Files::MakeFolder(Files::DataFolder());
  const std::string file = Files::DataFolder() / "server.db";
  for (int start = 0; start < 2; ++start) {
    const GameServer server({.dataFile = file});
    EXPECT_GT(std::filesystem::file_size(file + "-wal"), 500'000u);
  }
}

TEST(GameServer, OutlivesAStoreNoticeThatItCannotKeep) {
  Files::MakeFolder(Files::DataFolder());
  const DoomedServer doomed(Files::DataFolder() / "server.db");
  Client client(std::string(doomed.address));
  client.Login("ann");
  const Json purchase = client.Ask("/shop/check_purchase", R"({"store":"google","index":"6","product_id":"pack_6"})");
  const std::string notice = fmt::format(R"({{"purchase_token":"{}"}})", purchase["purchase_token"].AsText());
  doomed.LimitFiles(0);
  EXPECT_EQ(client.Send("POST", "/store/paid", notice).status, 500);
}

TEST(GameServer, SurvivesBeingKilled) {
  Files::MakeFolder(Files::DataFolder());
  const std::string file = Files::DataFolder() / "server.db";
  std::optional<DoomedServer> doomed(file);
  Client client(std::string(doomed->address));
  const std::string claim =
      fmt::format(R"({{"mails":[{}]}})", client.Login("ann")["user"]["mails"].Items().at(0)["id"].NumberText());
  client.Ask("/user/update/savedata", SaveBody("player_data", profile));
  client.requestId = "one";
  const Json paid = client.Ask("/mails/get_reward", claim);
  doomed.reset();

  const GameServer server{{.dataFile = file}};
  Client restarted(server);
  restarted.token = client.token;
  EXPECT_EQ(restarted.Ask("/user/get/savedata", R"({"savedata":["player_data"]})")["player_data"].Write(), profile);
  EXPECT_EQ(restarted.Ask("/mails/get_reward", claim)["success_id_arr"].Items().size(), 0u);
  restarted.requestId = "one";
  EXPECT_EQ(restarted.Ask("/mails/get_reward", claim), paid);
}

}  // namespace
}  // namespace kestrune
