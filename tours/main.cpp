/*
 * Reads the command line, opens the window and runs the tour. The exit code is 0 when all went
 * well, 1 when the window did not open or the tour failed, and 2 when the arguments were not
 * understood. Language and compression are set while reading, before the window opens.
 */
#include <fmt/core.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/draw/PageCache.h"
#include "engine/draw/Window.h"
#include "game/app/device/Language.h"
#include "harness/RunningGame.h"
#include "tours/Tour.h"

using namespace kestrune;

// A code that comes out as English without being "en" counts as unknown.
static bool ChooseLanguage(std::string_view code) {
  // No system reports these two; only the options offer them.
  const int number = code == "ms" ? Language::Malay : code == "hi" ? Language::Hindi : Language::NumberOf(code);
  RunningGame::DefaultLanguage = number;
  return number != Language::English || code == "en";
}

int main(int count, char** arguments) {
  Device::WorkUnseen();
  const char* const fromTest = std::getenv("KESTRUNE_WALKS");
  // The word from the environment holds unless the command line gives another.
  Tour::Choice choice{.word = fromTest ? fromTest : ""};
  Vec2 size = ReferenceSize;
  bool isUnderstood = count >= 2 && *arguments[1] != '-', takesPictures = true;
  // An option with a value moves on to it by itself, and checks that there is one before reading
  // it.
  for (int i = 2; i < count && isUnderstood; ++i) {
    const std::string_view option = arguments[i];
    if (option == "--language")
      isUnderstood = ++i < count && ChooseLanguage(arguments[i]);
    else if (option == "--no-pictures")
      takesPictures = false;
    else if (option == "--compressed")
      PageCache::Compression = true;
    else if (option == "--size")
      isUnderstood = ++i < count && std::sscanf(arguments[i], "%fx%f", &size.x, &size.y) == 2;
    else if (option == "--shard")
      isUnderstood = ++i < count && std::sscanf(arguments[i], "%d/%d", &choice.shard, &choice.shards) == 2;
    else
      choice.word = option;
  }
  // An unknown option has been taken for the word, and is caught here by its dashes. Fewer than
  // one shard is refused because Run divides by the number.
  if (!isUnderstood || choice.word.starts_with("--") || choice.shards < 1) {
    fmt::print(stderr,
               "Usage: kestrune-tour FOLDER [WORD] [--language de] [--size 720x1600] [--compressed] [--no-pictures]\n"
               "  [--shard 0/8]\n");
    return 2;
  }
  const std::filesystem::path folder = std::filesystem::absolute(arguments[1]);
  const auto window = Window::Open("Kestrune", size);
  return window && Tour(folder, takesPictures).Run(choice) ? 0 : 1;
}
