#include "harness/monkey/Phone.h"

#include <fmt/format.h>
#include <unistd.h>

#include "engine/base/Settings.h"
#include "engine/base/Tasks.h"
#include "engine/device/Device.h"
#include "engine/device/ScriptedAds.h"
#include "engine/device/ScriptedSignIn.h"
#include "engine/device/ScriptedStore.h"
#include "engine/draw/Input.h"
#include "engine/net/WebSocket.h"
#include "engine/scene/PlayedFrame.h"
#include "game/app/Application.h"

namespace kestrune {

namespace {

// The settings are read anew whenever the data folder has changed.
void ForgetUnwrittenSettings() {
  const Files::Path folder = Files::DataFolder();
  Files::SetDataFolder(folder / "elsewhere");
  Settings::Has("");
  Files::SetDataFolder(folder);
}

void ReadFolder(const Files::Path& name, const Files::Path& folder, Phone::Disk& disk) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.is_regular_file()) disk[name / entry.path().lexically_relative(folder)] = Files::Read(entry).value();
}

Files::Path WriteFolder(const Files::Path& name, const Files::Path& folder, const Phone::Disk& disk) {
  for (const auto& [path, bytes] : disk)
    if (*path.begin() == name) Files::Write(folder / path.lexically_relative(name), bytes);
  return folder;
}

}  // namespace

Phone::Phone(std::int64_t time, const Disk& disk)
    : clock(double(time)),
      game({.dataFile = WriteFolder("server", serverFolder.Path, disk) / "server.db",
            .clock = [this] { return Now(); }}),
      serverData(serverFolder.Path / "server.db") {
  Settings::Flush();
  WriteFolder("device", Files::DataFolder(), disk);
  ForgetUnwrittenSettings();
}

Phone::~Phone() {
  Kill();
  Store::Use<ScriptedStore>();
  RewardedAds::Use<ScriptedAds>();
  SignIn::Use<ScriptedSignIn>();
}

void Phone::Start(int longestWait, unsigned seed) {
  Application::UseLocalServices();
  world.emplace();
  BootedGame::Start(longestWait, seed);
  Time::SetDeviceSeconds(Now());
}

void Phone::Kill() {
  if (!world) return;
  // A real process takes the answers of its background work with it; here they must not reach the next world.
  do Tasks::WaitForWorkers();
  while (Tasks::Pump());
  world.reset();
  Input::Take();
  Device::TakeQuitRequest();
  ForgetUnwrittenSettings();
}

void Phone::Quit() {
  if (!world) return;
  Application::Hooks().onQuit();
  Kill();
}

void Phone::Pause(std::int64_t seconds) {
  if (world) Application::Hooks().onPause();
  PassTime(seconds);
  if (world) Application::Hooks().onResume();
}

Phone::Disk Phone::ReadDisk() const {
  Disk disk;
  ReadFolder("device", Files::DataFolder(), disk);
  ReadFolder("server", serverFolder.Path, disk);
  return disk;
}

void Phone::PassTime(std::int64_t seconds) {
  clock += double(seconds);
  if (world) Time::SetDeviceSeconds(Now());
}

void Phone::Step() {
  if (!world) return;
  clock += FrameSeconds;
  RunPlayedFrame(*world, FrameSeconds);
  WebSocket::WaitForAnswers();
  if (AfterFrame) AfterFrame();
  if (Device::TakeQuitRequest()) Quit();
}

void Phone::Wait(float seconds) {
  for (float waited = 0; waited < seconds && world; waited += FrameSeconds) Step();
}

}  // namespace kestrune
