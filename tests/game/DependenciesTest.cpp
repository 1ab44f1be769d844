#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

namespace kestrune {
namespace {

// The lines of a folder's sources that include a header of the game whose path has none of these beginnings.
std::string IncludesOutside(const std::string& folder, const std::vector<std::string>& allowed) {
  const std::string include = "#include \"game/";
  std::string found;
  for (const auto& file : std::filesystem::recursive_directory_iterator(KESTRUNE_SOURCES "/game/" + folder)) {
    if (!file.is_regular_file()) continue;
    std::ifstream source(file.path());
    for (std::string line; std::getline(source, line);)
      if (line.starts_with(include) &&
          std::ranges::none_of(allowed, [&](const std::string& start) { return line.starts_with(include + start); }))
        found += file.path().filename().string() + ": " + line + "\n";
  }
  return found;
}

TEST(Dependencies, TheFoundationsIncludeNoContentWindow) {
  EXPECT_EQ(IncludesOutside("data", {"data/"}), "");
  for (const char* folder : {"state", "net", "rules"})
    EXPECT_EQ(IncludesOutside(folder, {"data/", "state/", "net/", "rules/", "app/", "hud/HUD.h",
                                       "battle/stage/StageManager.h", "battle/units/Player.h"}),
              "")
        << "Reach it through OnScreen.";
}

}  // namespace
}  // namespace kestrune
