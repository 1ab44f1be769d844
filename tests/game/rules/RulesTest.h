#pragma once

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "engine/net/ScriptedTransport.h"
#include "engine/scene/ContentFiles.h"
#include "game/data/Cell.h"
#include "game/data/DataFiles.h"
#include "game/data/GameData.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "harness/SaveMarkCheck.h"
#include "tests/game/GameTest.h"

namespace kestrune {

// A game whose tables a test may write itself, so that its numbers can be worked out by hand.
class RulesTest : public GameTest {
 protected:
  ~RulesTest() override { ContentFiles::RemovePut(); }

  // These tables take the place of the game's own. Their first lines name the columns that matter; all others are 0 or
  // false.
  void UseTables(const std::map<std::string, std::string>& tables) {
    for (const auto& [file, table] : tables)
      ContentFiles::Put("Data/ProtoType/" + file + ".txt", WithAllColumns(file, table));
    root->GameData = Held<GameData>::Make(root->DeviceLanguage);
    const Task<> loading = root->GameData->LoadAllData(2);
    while (!loading.IsDone()) Tasks::Pump();
  }

  // A server that accepts everything and tells `serverTime`.
  void GoOnline() {
    root->serverData = true;
    root->TimeManager->AccessTokenExpireTime = std::numeric_limits<std::int64_t>::max();
    user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
    server.OnCall = [this](const HttpCall&) {
      const Json token = Json::MakeObject({{"accessToken", "new"}, {"accessTokenExpiredAt", serverTime + 3600}});
      const Json data = Json::MakeObject({{"time", serverTime}, {"next_ping_ms", 20000}, {"accessToken", token}});
      return HttpReply::Make(200, Json::MakeObject({{"result", 0}, {"data", data}}).Write());
    };
  }
  // The bodies of the calls to a path since the last look.
  std::vector<std::string> TakeCalls(std::string_view path) {
    std::vector<std::string> bodies;
    for (std::size_t& i = seen[std::string(path)]; i < server.Calls.size(); ++i)
      if (server.Calls[i].address.ends_with(path)) bodies.push_back(server.Calls[i].body.value_or(""));
    return bodies;
  }

  // The root as the tests of the rules reach it: each call through it must mark what it changes.
  struct CheckedRoot {
    struct Call {
      Root* root;
      SaveMarkCheck check{};
      Root* operator->() const { return root; }
    };
    Call operator->() const { return {Root::Instance()}; }
    Root* Get() const { return Root::Instance(); }
    Root& operator*() const { return *Root::Instance(); }
  } const root{};

  UserData& user = *root->UserData;
  TimeManager& clock = *root->TimeManager;
  ScriptedTransport& server = static_cast<ScriptedTransport&>(*root->HttpRequest->Transport);
  std::int64_t serverTime = RunningGame::StartTime;

 private:
  static std::vector<std::string> Cut(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
  }
  static std::string WithAllColumns(const std::string& file, const std::string& table) {
    const std::vector<std::string> own = Cut(DataFiles::Read(file).value(), '\n'), lines = Cut(table, '\n');
    const std::vector<std::string> columns = Cut(own.at(0), ';'), sample = Cut(own.at(1), ';');
    const std::vector<std::string> named = Cut(lines.at(0), ';');
    EXPECT_THAT(columns, testing::IsSupersetOf(named)) << file;
    std::string all = own[0];
    for (std::size_t line = 1; line < lines.size(); ++line) {
      const std::vector<std::string> cells = Cut(lines[line], ';');
      EXPECT_EQ(cells.size(), named.size()) << file << ": " << lines[line];
      for (std::size_t i = 0; i < columns.size(); ++i) {
        const std::size_t place = std::ranges::find(named, columns[i]) - named.begin();
        bool isTrue;
        all += i == 0 ? '\n' : ';';
        all += place < cells.size() ? cells[place] : ReadCell(sample.at(i), isTrue) ? "false" : "0";
      }
    }
    return all;
  }

  std::map<std::string, std::size_t> seen;
};

}  // namespace kestrune
