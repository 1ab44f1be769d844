#include <fmt/format.h>
#include <gtest/gtest.h>

#include <sstream>

#include "engine/draw/Atlas.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/LabelLocalizer.h"
#include "game/data/GameData.h"
#include "game/data/records/LocalizeData.h"
#include "harness/RunningGame.h"
#include "tests/game/content/Names.h"

// The content check is all tests whose names begin with "Content". Each lists everything that it finds wrong.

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

std::vector<std::string> Expand(const char* list) {
  std::vector<std::string> names;
  std::istringstream words(list);
  for (std::string word; words >> word;) {
    const std::size_t dots = word.find("..");
    if (dots == word.npos) {
      names.push_back(word);
      continue;
    }
    const std::size_t digits = word.find_last_not_of("0123456789", dots - 1) + 1;
    for (int i = std::stoi(word.substr(digits)); i <= std::stoi(word.substr(dots + 2)); ++i)
      names.push_back(word.substr(0, digits) + std::to_string(i));
  }
  return names;
}

TEST(Content, EveryNameInEveryTemplateLeadsSomewhere) {
  EXPECT_EQ(Lines(CheckAll("templates", &Template::Check)), "");
}

TEST(Content, EveryTextAndAnimationThatATemplateNamesExists) {
  const Held<GameData> data = RunningGame::Tables();
  std::vector<std::string> errors;
  for (const std::string& path : PathsIn("templates")) {
    // Some things exist only once in a world.
    const World world;
    const Ref<Object> made = Template::Find(path)->Make();
    made->ForEachInChildren<LabelLocalizer>([&](const LabelLocalizer& label) {
      if (!data->GetTableDataByID<LocalizeData>(label.LocalizeKey))
        errors.push_back(fmt::format("{}: there is no text {}", path, label.LocalizeKey));
    });
    made->ForEachInChildren<Skeleton>([&](const Skeleton& figure) {
      if (!figure.Data) return;
      if (!figure.Animation.empty() && !figure.Has(figure.Animation))
        errors.push_back(fmt::format("{}: {} does not play {}", path, figure.Data->name, figure.Animation));
      if (!figure.Skin.empty() && !figure.Data->skins.contains(figure.Skin))
        errors.push_back(fmt::format("{}: {} has no skin {}", path, figure.Data->name, figure.Skin));
    });
  }
  EXPECT_EQ(Lines(errors), "");
}

TEST(Content, AllThatTheCodeNamesExists) {
  const Held<GameData> data = RunningGame::Tables();
  std::vector<std::string> errors;
  const auto require = [&](const char* kind, const char* list, const auto& exists) {
    for (const std::string& name : Expand(list))
      if (!exists(name)) errors.push_back(fmt::format("there is no {} {}", kind, name));
  };
  require("sprite", names::Sprites, [](const std::string& name) { return Atlas::Load("UIAtlas").Has(name); });
  require("sound", names::Sounds, [](const std::string& name) { return bool(AudioClip::Find(name)); });
  require("text", names::Texts,
          [&](const std::string& id) { return data->GetTableDataByID<LocalizeData>(std::stoi(id)); });
  require("template", names::Templates,
          [](const std::string& path) { return ContentFiles::Exists("templates/" + path + ".json"); });
  EXPECT_EQ(Lines(errors), "");
}

TEST(Content, EveryDataAssetCanBeRead) {
  EXPECT_EQ(Lines(CheckAll("assets", &DataAsset::Check)), "");
}

}  // namespace
}  // namespace kestrune
