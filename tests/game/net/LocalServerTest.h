#pragma once

#include "engine/net/CurlTransport.h"
#include "harness/RunningGame.h"
#include "server/GameServer.h"
#include "server/TestControl.h"
#include "tests/game/net/OnlineTest.h"

namespace kestrune {

// A new player's game, logged in on channel 1 of a real server.
class LocalServerTest : public OnlineTest {
 protected:
  LocalServerTest() : OnlineTest([] { return RunningGame::Start(); }) {
    http->Transport = std::make_unique<CurlTransport>();
    root->RemoteData->LogOn = true;
    http->URL = http->LIVE_URL = server.Address();
    Login("ann");
  }
  void Login(const std::string& player) {
    bool done = false;
    http->Login(player, "guest", "", [&](bool ok, int) { done = ok; }, 1);
    EXPECT_TRUE(WaitFor([&] { return done; }));
    Taken();
  }
  // Runs until the call has answered.
  template <class Call>
  void Await(Call&& call) {
    bool done = false;
    call(done);
    EXPECT_TRUE(WaitFor([&] { return done; })) << trace;
  }
  // Runs until the server has answered all that was sent.
  void Settle() {
    EXPECT_TRUE(WaitFor([&] { return !http->IsBusy(); })) << trace;
  }

  // A Sunday noon, far from the end of a day or week.
  GameServer server{{.clock = [] { return 1'749'988'800; }}};
};

}  // namespace kestrune
