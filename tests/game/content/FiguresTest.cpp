#include <fmt/format.h>
#include <gtest/gtest.h>

#include <sstream>

#include "engine/base/Json.h"
#include "engine/base/Tasks.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterResourceData.h"
#include "tests/game/content/NameFamilies.h"

namespace kestrune {
namespace {

// Blows that must land before the next one replaces them, or when something else comes down.
struct Moment {
  const char* figure;
  const char* animation;
  float from, to;
};
constexpr Moment Moments[] = {
    {"spider_queen", "skill_2", 0, 0.53f}, {"golem", "skill_1", 0.95f, 1.1f}, {"tyrant", "skill_1", 0, 0.73f},
    {"gorilla", "skill_1", 0.25f, 0.4f},   {"hero", "attack", 0.1f, 0.35f},
};

std::vector<std::string> Words(const std::string& text) {
  std::istringstream stream(text);
  return {std::istream_iterator<std::string>(stream), {}};
}

class ContentFigures : public testing::Test {
 protected:
  void Expect(const SkeletonData& figure, const std::string& animations) {
    for (std::string name : Words(animations)) {
      const bool needsEvent = name.ends_with('*');
      if (needsEvent) name.pop_back();
      const SkeletonAnimation* animation = figure.Animation(name);
      EXPECT_TRUE(animation) << figure.name << " lacks " << name;
      if (animation && needsEvent) EXPECT_FALSE(animation->events.empty()) << figure.name << ": no event in " << name;
    }
  }

  World world;
};

TEST_F(ContentFigures, CanAllBeRead) {
  std::vector<std::string> names;
  for (const std::string& path : ContentFiles::List("skeletons"))
    if (path.ends_with(".json")) names.push_back(path.substr(10, path.size() - 15));
  std::string fault;
  const auto figures = Json::Parse(*ContentFiles::Read("skeletons/figures.json"), &fault);
  ASSERT_TRUE(figures) << "figures.json: " << fault;
  for (const auto& [name, _] : figures->Members()) names.push_back(name);
  std::erase(names, "figures");
  EXPECT_GT(names.size(), 200u);
  for (const std::string& name : names)
    for (const std::string& error : SkeletonData::Check(name)) ADD_FAILURE() << name << ": " << error;
}

TEST_F(ContentFigures, PlayAllThatTheGameAsksOfThem) {
  for (const names::Need& need : names::Animations)
    for (const std::string& name : Words(need.figures))
      if (const auto figure = SkeletonData::Find(name))
        Expect(*figure, need.animations);
      else
        ADD_FAILURE() << "there is no " << name;
  for (const Moment& moment : Moments) {
    const SkeletonAnimation* animation = SkeletonData::Find(moment.figure)->Animation(moment.animation);
    const float time = animation->events.front().time;
    EXPECT_TRUE(time >= moment.from && time <= moment.to)
        << moment.figure << ": " << moment.animation << " lands at " << time;
  }
}

TEST_F(ContentFigures, HaveTheAnimationsAndSkinThatEachUnitNeeds) {
  const Ref<SkeletonLoader> loader = Template::Find("Root/SkeletonLoader")->Make<SkeletonLoader>();
  int language = 10;
  GameData data{language};
  const Task<bool> load = data.LoadCharacterResource();
  while (!load.IsDone()) Tasks::Pump();
  int units = 0;
  for (const auto& row : data.TableDataDic<CharacterResourceData>()) {
    const Ref<SkeletonData> figure = loader->GetSkeletonData(row.SkeletonID);
    ASSERT_TRUE(figure) << "character " << row.ID << " has no figure";
    Expect(*figure, names::UnitAnimations);
    Expect(*figure, std::string(row.DeadAnim));
    if (!row.CharacterSkin.empty()) EXPECT_TRUE(figure->skins.contains(row.CharacterSkin)) << figure->name;
    ++units;
  }
  EXPECT_GT(units, 100);
}

TEST_F(ContentFigures, TakeEveryPartOfTheHerosDress) {
  const Ref<SkeletonData> hero = SkeletonData::Find("hero");
  for (const char* slot :
       {"sword", "sword_empty", "shield", "cap",   "hair",  "body",  "hand_f", "hand_r", "leg_f", "leg_r", "neck0",
        "neck1", "neck2",       "neck3",  "neck4", "neck5", "face0", "face1",  "face2",  "face3", "face4", "face5"})
    EXPECT_GE(hero->SlotIndex(slot), 0) << slot;
}

}  // namespace
}  // namespace kestrune
