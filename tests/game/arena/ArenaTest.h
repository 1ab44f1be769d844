#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/state/SaveManager.h"
#include "game/ui/RewardWindow.h"
#include "server/TestControl.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

// A player of a month on the stage, against the local server.
class ArenaTest : public PlayedGameTest {
 protected:
  using Topic = UserData::DataType;

  ArenaTest() { Boot("ready-month"); }

  // How many requests to that path have come in since the last question.
  int Requests(std::string_view path) {
    Wait(0.2f);
    return int(std::ranges::count_if(game.Server.Control().TakeRequests(),
                                     [&](const ServerRequest& request) { return request.path.ends_with(path); }));
  }
};

}  // namespace kestrune
