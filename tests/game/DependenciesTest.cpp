#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace kestrune {
namespace {

// The lines of a folder's sources that include a header of the game whose path has none of these beginnings. Files
// whose names begin like an exception may include anything.
std::string IncludesOutside(const std::string& folder, const std::vector<std::string>& allowed,
                            const std::vector<std::string>& exceptions = {}) {
  const std::string include = "#include \"game/";
  std::string found;
  for (const auto& file : std::filesystem::recursive_directory_iterator(KESTRUNE_SOURCES "/game/" + folder)) {
    const std::string name = file.path().filename().string();
    const auto isMeant = [&](const std::string& start) { return name.starts_with(start); };
    if (!file.is_regular_file() || std::ranges::any_of(exceptions, isMeant)) continue;
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);)
      if (line.starts_with(include) &&
          std::ranges::none_of(allowed, [&](const std::string& start) { return line.starts_with(include + start); }))
        found += name + ": " + line + "\n";
  }
  return found;
}

TEST(Dependencies, TheFoundationsIncludeNoContentWindow) {
  EXPECT_EQ(IncludesOutside("data", {"data/"}), "");
  for (const char* folder : {"state", "net", "rules"})
    EXPECT_EQ(IncludesOutside(folder, {"data/", "state/", "net/", "rules/", "app/", "hud/HUD.h", "ui/Messages.h",
                                       "battle/stage/StageManager.h", "battle/units/Player.h"}),
              "")
        << "Reach it through OnScreen.";
}

TEST(Dependencies, WhatAllWindowsUseKnowsNoneOfThem) {
  // These make the windows, order them, and lead from one to another.
  const std::vector<std::string> leaders = {"ContentUI", "PopupManager", "Shortcuts", "RewardWindow",
                                            "AssetDetailInfo"};
  EXPECT_EQ(IncludesOutside("ui",
                            {"data/", "state/", "net/", "rules/", "app/", "ui/", "hud/HUD.h", "hud/Notices.h",
                             "battle/units/Player.h"},
                            leaders),
            "")
      << "Shared widgets stay below the subjects; what leads to a window belongs into Shortcuts.";
}

}  // namespace
}  // namespace kestrune
