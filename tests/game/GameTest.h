#pragma once

#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "harness/RunningGame.h"

namespace kestrune {

// A new player's game, running without a server.
class GameTest : public testing::Test {
 protected:
  static void Wait(float seconds) { RunningGame::Run(seconds); }

  World world;
  const Ref<Root> root = RunningGame::Start();
};

}  // namespace kestrune
