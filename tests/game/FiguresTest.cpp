#include <fmt/format.h>
#include <gtest/gtest.h>

#include <sstream>

#include "engine/base/Tasks.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/app/SkeletonLoader.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterResourceData.h"

// What the game plays on its figures. A missing animation would be skipped, and one without its event would do nothing:
// a blow that never lands. Whoever plays something new adds it here.

namespace kestrune {
namespace {

// A star asks for an event.
constexpr const char* Units =
    "idle rush move dash attack* attack1* attack2* stun dead win lose skill_ready skill_1 skill_2 skill_3* skill_3hit* "
    "skill_1_1 "
    "skill_1_2 skill_1_on skill_1_idle skill_1_off laser repose rebirth on off";

struct Need {
  const char* figures;
  const char* animations;
};
constexpr Need Needs[] = {
    {"hero",
     "idle_3 idle_4 idle_eat get_weapon skill_1* skill_knight* skill_black_knight skill_black_wizard "
     "skill_crusader_ready "
     "skill_crusader sword_power* dance"},
    {"golem goblin_king orc_warlord spider_queen gorilla orc_warlock bone_lord", "skill_1*"},
    {"spider_queen", "skill_2*"},
    {"world_dragon", "skill_1* skill_2* skill_3*"},
    {"crystal", "idle_red change_red change_blue"},
    {"dragon_0 dragon_1 dragon_2 dragon_3 dragon_4 dragon_5 dragon_6 dragon_7", "get eat idle_empty skill_1*"},
    {"pip rosie", "move move_empty well_empty well_full work* return"},
    {"cow sheep pig", "move"},
};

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

class Figures : public testing::Test {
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

TEST_F(Figures, PlayAllThatTheGameAsksOfThem) {
  for (const Need& need : Needs)
    for (const std::string& name : Words(need.figures))
      if (const auto figure = SkeletonData::Find(name)) Expect(*figure, need.animations);
  for (const Moment& moment : Moments) {
    const SkeletonAnimation* animation = SkeletonData::Find(moment.figure)->Animation(moment.animation);
    const float time = animation->events.front().time;
    EXPECT_TRUE(time >= moment.from && time <= moment.to)
        << moment.figure << ": " << moment.animation << " lands at " << time;
  }
}

TEST_F(Figures, OfEachUnitAreWhatItsRowNames) {
  const Ref<SkeletonLoader> loader = Template::Find("Root/SkeletonLoader")->Make<SkeletonLoader>();
  int language = 10;
  GameData data{language};
  const Task<bool> load = data.LoadCharacterResource();
  while (!load.IsDone()) Tasks::Pump();
  int units = 0;
  for (const auto& row : data.TableDataDic<CharacterResourceData>()) {
    const Ref<SkeletonData> figure = loader->GetSkeletonData(row.SkeletonID);
    ASSERT_TRUE(figure) << row.ID;
    Expect(*figure, Units);
    Expect(*figure, std::string(row.DeadAnim));
    if (!row.CharacterSkin.empty()) EXPECT_TRUE(figure->skins.contains(row.CharacterSkin)) << figure->name;
    ++units;
  }
  EXPECT_GT(units, 100);
}

TEST_F(Figures, TakeEveryPartOfTheHerosDress) {
  const Ref<SkeletonData> hero = SkeletonData::Find("hero");
  for (const char* slot :
       {"sword", "sword_empty", "shield", "cap",   "hair",  "body",  "hand_f", "hand_r", "leg_f", "leg_r", "neck0",
        "neck1", "neck2",       "neck3",  "neck4", "neck5", "face0", "face1",  "face2",  "face3", "face4", "face5"})
    EXPECT_GE(hero->SlotIndex(slot), 0) << slot;
}

}  // namespace
}  // namespace kestrune
