#include <fmt/core.h>

#include <exception>
#include <string_view>

#include "engine/base/Files.h"
#include "engine/base/Tasks.h"
#include "engine/device/Device.h"
#include "engine/draw/Png.h"
#include "engine/draw/Window.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "game/app/Application.h"
#include "game/app/boot/BootLogger.h"
#include "game/app/boot/Entry.h"
#include "game/data/Deployment.h"
#include "game/state/storage/RecordFile.h"

using namespace kestrune;

namespace {

// For the local server's ready-made players. An account that the data folder already has stays.
void LogInAs(const std::string& player) {
  const RecordFile account("Account");
  if (account.Load([](const Json&) {}) != RecordFile::Found::Nothing) return;
  account.Save(Json::MakeObject({{"PlayerID", player}, {"LoginType", "guest"}, {"Channel", "1"}}).Write());
}

bool ReadOptions(int count, char** arguments) {
  if (count % 2 == 0) return false;
  std::string player;
  for (int i = 1; i < count; i += 2) {
    const std::string_view name = arguments[i];
    if (name == "--server")
      Deployment::UseServer(arguments[i + 1]);
    else if (name == "--data")
      Files::SetDataFolder(std::filesystem::absolute(arguments[i + 1]));
    else if (name == "--as")
      player = arguments[i + 1];
    else
      return false;
  }
  if (!player.empty()) LogInAs(player);
  return true;
}

}  // namespace

int main(int count, char** arguments) try {
  if (!ReadOptions(count, arguments)) {
    fmt::print(stderr, "Usage: kestrune [--server ADDRESS] [--data FOLDER] [--as PLAYER]\n");
    return 2;
  }
  Device::GiveBackLargeBlocks();
  BootLogger::BootLog();
  const auto window = Window::Open("Kestrune");
  if (!window) return 1;
  window->SetIcon(ReadPng(ContentFiles::Folder() / "icon.png"));
  Application::UseLocalServices();
  World world;
  Entry::Open();
  window->Run(world, Application::Hooks());
  // Tasks in the background may still read what is destroyed at the end of the program.
  Tasks::WaitForWorkers();
  return 0;
} catch (const std::exception& error) {
  fmt::print(stderr, "kestrune: {}\n", error.what());
  return 1;
}
