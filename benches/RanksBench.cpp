#include <algorithm>

#include "benches/Bench.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/arena/PVPRankPopup.h"
#include "game/arena/PVPUI.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/PVPRankInfo.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "server/TestControl.h"

namespace kestrune {

namespace {

constexpr std::size_t Rankers = 100;

BENCH(Ranks) {
  BootedGame game;
  World world;
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount("ready-month");
  BootedGame::Start();
  BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); });
  const Root& root = *Root::Instance();
  ContentUI& windows = ContentUI::Instance();

  // The server lists fifty. They are listed twice, and so are their profiles.
  Json answer, profiles;
  const auto twice = [](Json list) {
    for (std::size_t i = 0; list.Items().size() < Rankers; ++i) list.Add(Json(list.Items().at(i)));
    return list;
  };
  root.HttpRequest->GetTopRankers(
      "herowar",
      [&](const Json& top, const Json&, int, std::int64_t, int) {
        answer = Json::MakeObject({{"top_rankers", twice(top)}});
        std::vector<int> ids;
        for (const Json& entry : top.Items()) ids.push_back(entry["account_id"].AsNumber<int>());
        root.HttpRequest->GetOtherPlayerData(ids, [&](const Json& list) { profiles = twice(list); });
      },
      false);
  BootedGame::RunUntil([&] { return profiles.IsList(); });

  std::vector<double> longest;
  for (int turn = 0; turn < 5; ++turn) {
    windows.CloseAllContent();
    game.Server.Control().Add({.path = "/ranking/get/toprankers", .data = answer.Write()});
    game.Server.Control().Add({.path = "/user/get/player_data", .data = profiles.Write()});
    double& worst = longest.emplace_back();
    const auto frame = [&worst](const std::function<void()>& press = [] {}) {
      const double start = Bench::ThreadSeconds();
      press();
      Bench::DrawnFrame();
      worst = std::max(worst, Bench::ThreadSeconds() - start);
    };
    frame([&] { root.HUD->PVPButton->Press(); });
    for (int i = 0; i < 600 && !(IsOpen(windows.PVPUI) && ArenaRanks().PlayerDataSetDone); ++i) frame();
    frame([&] { windows.PVPUI->RankButton->Press(); });
    for (int i = 0; i < 100; ++i) frame();
  }
  Bench::Within("the longest frame while 100 ranks and their profiles arrive and open", Bench::Percentile(longest, 0.5),
                3.9);
}

}  // namespace

}  // namespace kestrune
