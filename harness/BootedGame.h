#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Files.h"
#include "engine/scene/Routine.h"
#include "server/GameServer.h"

namespace kestrune {

// The whole game from its first scene on, on a device that has never run it, against a server in this process. Frames
// wait for the network and for work in the background, so that a run goes the same way each time. In a walk:
//
//   BootedGame game;
//   co_await game.Play("ready-month");
class BootedGame {
 public:
  explicit BootedGame(GameServer::Options options = {.clock = StartOfTime});
  BootedGame(const BootedGame&) = delete;
  BootedGame& operator=(const BootedGame&) = delete;
  ~BootedGame();

  GameServer Server;

  // Leaves on the device what an earlier run would have.
  static void AcceptTerms();
  static void SaveAccount(std::string_view playerId, int channel = 1);

  // Opens the first scene in the present world. For another start on the same device, make another world.
  // Replies come up to so many frames late, by the chance that the seed gives.
  static void Start(int longestWait = 0, unsigned seed = 1);
  // Starts as a player of the server's ("ready-hour", "ready-month") and ends when the stage is to be seen.
  Routine Play(std::string playerId);

  // The scene is there, and no change of place is under way.
  static bool IsIn(std::string_view scene);
  // Steps the world until the condition holds; false when it does not within these seconds.
  static bool RunUntil(const std::function<bool()>& condition, float seconds = 30);
  // The same with a routine, such as those of the harness, until it has ended.
  static bool Run(Routine routine, float seconds = 30);

 private:
  static std::int64_t StartOfTime();

  Files::Path formerFolder = Files::DataFolder();
};

}  // namespace kestrune
