#pragma once

#include "game/state/SaveManager.h"
#include "harness/RunningGame.h"
#include "harness/SteppedTransport.h"
#include "server/GameServer.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {

// One run of the app against a server, from the account file to the loaded state. Its end is that of a killed
// process: no hook is called.
class AppRun {
 public:
  // Requests take up to so many frames, and overtake one another.
  explicit AppRun(const GameServer& server, int longestWait = 0, unsigned seed = 1) {
    root.serverData = true;
    http.URL = http.LIVE_URL = server.Address();
    http.Transport = std::make_unique<SteppedTransport>(longestWait, seed);
    http.Dialogs = std::make_unique<RecordedDialogs>(Seen);
    user.LoadAccountData();
    static int guests = 0;
    std::string player = user.GetAccountInfo(UserData::AccountInfoType::PlayerID);
    if (player.empty()) player = "guest" + std::to_string(++guests);
    const auto load = [this](bool ok, int) {
      if (!ok) return void(Seen += "quit ");
      user.SaveAccountData();
      user.LoadUserDataFromServer();
    };
    http.Login(player, "guest", "", load, 1);
    RunUntil([this] { return user.DataInit || !user.LoadError.empty() || HasEnded(); });
  }

  void Step(int frames = 1) {
    while (frames-- > 0) world.Step(0.1f);
  }
  bool RunUntil(const std::function<bool()>& condition) {
    for (int frame = 0; frame < 1000 && !condition(); ++frame) Step();
    return condition();
  }
  bool IsSaved() const { return saves.ChangedDataTypes.IsEmpty() && saves.ChangedAssetTypes.IsEmpty(); }
  // The game has given up, or wants to begin anew.
  bool HasEnded() const { return Seen.find("quit") != Seen.npos || Seen.find("splash") != Seen.npos; }

  std::string Seen;
  World world;
  Root& root = *RunningGame::Start();
  HttpRequest& http = *root.HttpRequest;
  SaveManager& saves = *root.SaveManger;
  UserData& user = *(root.UserData = Held<UserData>::Make());
};

}  // namespace kestrune
