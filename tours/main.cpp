#include <fmt/core.h>

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/draw/Window.h"
#include "tours/Tour.h"

int main(int count, char** arguments) {
  using namespace kestrune;
  if (count < 2 || count > 3) {
    fmt::print(stderr, "Usage: kestrune-tour FOLDER [WORD]\n");
    return 2;
  }
  const std::filesystem::path folder = std::filesystem::absolute(arguments[1]);
  // A player of its own, who begins anew each time.
  Files::SetDataFolder(folder / "player");
  std::filesystem::remove_all(Files::DataFolder());
  const auto window = Window::Open("Kestrune");
  return window && Tour(folder).Run(count > 2 ? arguments[2] : "") ? 0 : 1;
}
