#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/scene/World.h"
#include "harness/BootedGame.h"
#include "harness/TemporaryFolder.h"
#include "server/Database.h"

namespace kestrune {

// A device on which the whole game is started, paused and ended as the real program is, with its own server. Both
// share a clock that moves only with the frames and by `PassTime`. Nothing is drawn.
class Phone {
 public:
  // What the device and its server have written, by folder and name.
  using Disk = std::map<Files::Path, std::string>;

  // Unix seconds. The disk may be that of another phone, whose game was running.
  explicit Phone(std::int64_t time, const Disk& disk = {});
  ~Phone();

  // Replies come up to so many frames late.
  void Start(int longestWait, unsigned seed);
  // The process is gone at once: no hook is called, and settings that were not written are lost.
  void Kill();
  void Quit();
  // The game is in the background for so long, and then comes back.
  void Pause(std::int64_t seconds);
  bool IsRunning() const { return world.has_value(); }
  // What would be left if both processes were gone now. The server must be at rest.
  Disk ReadDisk() const;

  // These do nothing while the game does not run, and end the game when it asks to quit.
  void Step();
  void Wait(float seconds);
  float FrameSeconds = 1 / 30.0f;
  std::function<void()> AfterFrame;

  std::int64_t Now() const { return std::int64_t(clock); }
  void PassTime(std::int64_t seconds);

  TestControl& ServerControl() { return game.Server.Control(); }
  Database& ServerData() { return serverData; }

 private:
  // The server reads it on its own thread.
  std::atomic<double> clock;
  TemporaryFolder serverFolder;
  BootedGame game;
  Database serverData;
  std::optional<World> world;
};

}  // namespace kestrune
