#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/LabelLocalizer.h"
#include "game/data/GameData.h"
#include "game/data/records/LocalizeData.h"

namespace kestrune {
namespace {

std::vector<std::string> PathsIn(const std::string& folder) {
  std::vector<std::string> paths = ContentFiles::List(folder);
  for (std::string& path : paths) path = path.substr(folder.size() + 1, path.rfind('.') - folder.size() - 1);
  return paths;
}

std::vector<std::string> CheckAll(const std::string& folder, std::vector<std::string> (*check)(std::string_view)) {
  std::vector<std::string> errors;
  for (const std::string& path : PathsIn(folder))
    for (std::string& error : check(path)) errors.push_back(std::move(error));
  return errors;
}

std::string Lines(const std::vector<std::string>& errors) {
  std::string lines;
  for (const std::string& error : errors) lines += "\n" + error;
  return lines;
}

TEST(Content, EveryNameInEveryTemplateLeadsSomewhere) {
  EXPECT_EQ(Lines(CheckAll("templates", &Template::Check)), "");
}

TEST(Content, EveryTextThatATemplateNamesExists) {
  const int language = 10;
  GameData data(language);
  const Task<bool> load = data.LoadLocalize();
  while (!load.IsDone()) Tasks::Pump();
  std::vector<std::string> errors;
  for (const std::string& path : PathsIn("templates")) {
    // Some things exist only once in a world.
    const World world;
    Template::Find(path)->Make()->ForEachInChildren<LabelLocalizer>([&](const LabelLocalizer& label) {
      if (!data.GetTableDataByID<LocalizeData>(label.LocalizeKey))
        errors.push_back(fmt::format("{}: there is no text {}", path, label.LocalizeKey));
    });
  }
  EXPECT_EQ(Lines(errors), "");
}

TEST(Content, EveryDataAssetCanBeRead) {
  EXPECT_EQ(Lines(CheckAll("assets", &DataAsset::Check)), "");
}

}  // namespace
}  // namespace kestrune
