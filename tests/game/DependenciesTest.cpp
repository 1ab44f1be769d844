#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace kestrune {
namespace {

// The lines of a folder's sources that include a header of the project whose path has none of these beginnings. Files
// whose paths in the folder begin like an exception may include anything.
std::string IncludesOutside(const std::string& folder, const std::vector<std::string>& allowed,
                            const std::vector<std::string>& exceptions = {}) {
  const std::string include = "#include \"";
  const std::filesystem::path top = std::filesystem::path(KESTRUNE_SOURCES) / folder;
  std::string found;
  for (const auto& file : std::filesystem::recursive_directory_iterator(top)) {
    const std::string name = file.path().lexically_relative(top).string();
    const auto isMeant = [&](const std::string& start) { return name.starts_with(start); };
    if (!file.is_regular_file() || std::ranges::any_of(exceptions, isMeant)) continue;
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);)
      if (line.starts_with(include) &&
          std::ranges::none_of(allowed, [&](const std::string& start) { return line.starts_with(include + start); }))
        found += folder + "/" + name + ": " + line + "\n";
  }
  return found;
}

TEST(Dependencies, TheEngineStandsAloneAndTheGameOnItAlone) {
  EXPECT_EQ(IncludesOutside("engine", {"engine/"}), "");
  EXPECT_EQ(IncludesOutside("game", {"engine/", "game/"}), "");
}

TEST(Dependencies, TheServerSharesOnlyTheTablesWithTheGame) {
  EXPECT_EQ(IncludesOutside("server", {"engine/", "server/", "game/data/"}, {"seed/"}), "")
      << "Only the players that a new server begins with are made by the game itself.";
}

TEST(Dependencies, TheFoundationsIncludeNoContentWindow) {
  EXPECT_EQ(IncludesOutside("game/data", {"engine/", "game/data/"}), "");
  for (const char* folder : {"game/state", "game/net", "game/rules"})
    EXPECT_EQ(IncludesOutside(folder, {"engine/", "game/data/", "game/state/", "game/net/", "game/rules/", "game/app/",
                                       "game/hud/HUD.h", "game/ui/Messages.h", "game/battle/stage/StageManager.h",
                                       "game/battle/units/Player.h"}),
              "")
        << "Reach it through OnScreen.";
}

TEST(Dependencies, WhatAllWindowsUseKnowsNoneOfThem) {
  // These make the windows, order them, and lead from one to another.
  const std::vector<std::string> leaders = {"ContentUI", "PopupManager", "Shortcuts", "RewardWindow",
                                            "information/AssetDetailInfo"};
  EXPECT_EQ(IncludesOutside("game/ui",
                            {"engine/", "game/data/", "game/state/", "game/net/", "game/rules/", "game/app/",
                             "game/ui/", "game/hud/HUD.h", "game/hud/Notices.h", "game/battle/units/Player.h"},
                            leaders),
            "")
      << "Shared widgets stay below the subjects; what leads to a window belongs into Shortcuts.";
}

}  // namespace
}  // namespace kestrune
