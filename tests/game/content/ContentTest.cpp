/*
 * Checks the game's content as a whole: templates, data assets, and the sprites, sounds, texts and
 * paths that the code asks for by name. Small helpers list the files of a folder, run a check over
 * them and join the errors into one text, so that a test compares with an empty string and a
 * failure shows all errors at once. The names that the code uses are collected from its source,
 * completed from hand-kept lists and then looked up in what exists.
 */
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
#include "engine/ui/Label.h"
#include "engine/ui/LabelLocalizer.h"
#include "game/data/GameData.h"
#include "game/data/records/LocalizeData.h"
#include "harness/RunningGame.h"
#include "tests/game/content/NameFamilies.h"
#include "tests/game/content/SourceNames.h"

// The content check is all tests whose names begin with "Content". Each lists everything that it finds wrong.

namespace kestrune {
namespace {

std::vector<std::string> PathsIn(const std::string& folder) {
  std::vector<std::string> paths = ContentFiles::List(folder);
  // Cuts off the folder and the ending: "assets/Tree/Healer.json" becomes "Tree/Healer", the form
  // in which content is loaded.
  for (std::string& path : paths) path = path.substr(folder.size() + 1, path.rfind('.') - folder.size() - 1);
  return paths;
}

std::vector<std::string> CheckAll(const std::string& folder, std::vector<std::string> (*check)(std::string_view)) {
  std::vector<std::string> errors;
  for (const std::string& path : PathsIn(folder))
    for (std::string& error : check(path)) errors.push_back(std::move(error));
  return errors;
}

// Every error begins a new line. Without errors the result is empty, which is what the tests
// compare with.
std::string Lines(const std::vector<std::string>& errors) {
  std::string lines;
  for (const std::string& error : errors) lines += "\n" + error;
  return lines;
}

// Splits a list at white space and writes out its ranges: "icon8..11" gives icon8, icon9, icon10
// and icon11. Both ends belong to the range, and the numbers get no leading zeros.
std::vector<std::string> Expand(const char* list) {
  std::vector<std::string> names;
  std::istringstream words(list);
  for (std::string word; words >> word;) {
    const std::size_t dots = word.find("..");
    if (dots == word.npos) {
      names.push_back(word);
      continue;
    }
    // Searches backwards from the dots, so digits earlier in the name stay part of it. A range
    // needs a number on both sides, or std::stoi throws.
    const std::size_t digits = word.find_last_not_of("0123456789", dots - 1) + 1;
    for (int i = std::stoi(word.substr(digits)); i <= std::stoi(word.substr(dots + 2)); ++i)
      names.push_back(word.substr(0, digits) + std::to_string(i));
  }
  return names;
}

TEST(Content, EveryNameInEveryTemplateLeadsSomewhere) {
  EXPECT_EQ(Lines(CheckAll("templates", &Template::Check)), "");
}

TEST(Content, EveryTextOfATemplateCanBeReadAndEveryAnimationPlayed) {
  constexpr float SmallestType = 20;
  // Held for the whole test, since the texts of every template are looked up in it.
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
    made->ForEachInChildren<Label>([&](const Label& label) {
      if (label.FontSize < SmallestType) errors.push_back(fmt::format("{}: {} is too small", path, label.object->Name));
    });
    made->ForEachInChildren<Skeleton>([&](const Skeleton& figure) {
      // A figure without data has no animations or skins to compare with.
      if (!figure.Data) return;
      if (!figure.Animation.empty() && !figure.Has(figure.Animation))
        errors.push_back(fmt::format("{}: {} does not play {}", path, figure.Data->name, figure.Animation));
      if (!figure.Skin.empty() && !figure.Data->skins.contains(figure.Skin))
        errors.push_back(fmt::format("{}: {} has no skin {}", path, figure.Data->name, figure.Skin));
    });
  }
  EXPECT_EQ(Lines(errors), "");
}

// "{}" in the pattern stands for anything.
bool Matches(std::string_view pattern, std::string_view name) {
  const std::size_t gap = pattern.find("{}");
  if (gap == pattern.npos) return pattern == name;
  // Compares what stands before the first gap and after the last; text between two gaps is not
  // looked at.
  return name.starts_with(pattern.substr(0, gap)) && name.ends_with(pattern.substr(pattern.rfind("{}") + 2));
}

TEST(Content, AllThatTheCodeNamesExists) {
  const Held<GameData> data = RunningGame::Tables();
  SourceNames asked = SourceNames::Collect();
  // Three names known to be in use. If collecting found nothing, every check below would pass on
  // empty lists.
  ASSERT_TRUE(asked.texts.contains("100138") && asked.sounds.contains("Popup") &&
              asked.paths.contains("Popup/HeroPopup"));
  // Adds names that come from the lists in NameFamilies.h, with their ranges written out.
  for (std::string& name : Expand(names::Sprites)) asked.sprites.insert(std::move(name));
  for (std::string& name : Expand(names::Texts)) asked.texts.insert(std::move(name));

  std::vector<std::string> sprites, paths = PathsIn("templates"), errors;
  for (const Atlas* atlas : Atlas::All())
    for (const auto& [name, _] : atlas->Sprites()) sprites.push_back(name);
  std::ranges::copy(PathsIn("assets"), std::back_inserter(paths));
  // A sprite may also be asked for by way of a path, so its name satisfies that check as well.
  std::ranges::copy(sprites, std::back_inserter(paths));
  const auto isAmong = [](const std::vector<std::string>& all, std::string_view pattern) {
    return std::ranges::any_of(all, [pattern](const std::string& name) { return Matches(pattern, name); });
  };
  // Notes each name for which the given check fails and goes on, so that one run reports them all.
  const auto require = [&](const char* kind, const std::set<std::string>& list, const auto& exists) {
    for (const std::string& name : list)
      if (!exists(name)) errors.push_back(fmt::format("there is no {} {}", kind, name));
  };
  require("sprite", asked.sprites, [&](const std::string& name) { return isAmong(sprites, name); });
  // A name with an open end is accepted as it is, because AudioClip::Find needs a whole one.
  require("sound", asked.sounds, [](const std::string& name) { return name.ends_with("{}") || AudioClip::Find(name); });
  // Text ids must be numbers here: std::stoi throws on anything that does not begin with one.
  require("text", asked.texts,
          [&](const std::string& id) { return data->GetTableDataByID<LocalizeData>(std::stoi(id)); });
  // What begins with no folder of templates or assets is the path of an object or of a table.
  require("template or asset", asked.paths, [&](const std::string& path) {
    // If "Popup/HeroPopup" is missing, it is an error as long as anything else lies under
    // "Popup/". A path whose first part matches no such folder is passed over.
    return isAmong(paths, path) || !isAmong(paths, path.substr(0, path.find('/')) + "/{}");
  });
  EXPECT_EQ(Lines(errors), "");
}

TEST(Content, EveryDataAssetCanBeRead) {
  EXPECT_EQ(Lines(CheckAll("assets", &DataAsset::Check)), "");
}

}  // namespace
}  // namespace kestrune
