#include <fmt/format.h>
#include <gtest/gtest.h>

#include <sstream>

#include "engine/base/Json.h"
#include "engine/base/Tasks.h"
#include "engine/scene/ContentFiles.h"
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
    {"hero", "fishing_throw fishing_idle fishing_bite fishing_get"},
    {"smith", "hit success failure"},
    {"judge", "start off"},
    {"dummy", "hit_dragon1 hit_dragon8"},
    {"fish", "idle_0 on_0 add_0 idle_4 on_4 add_4"},
    {"dragon_sword_0 dragon_sword_1 dragon_sword_2 dragon_sword_3 dragon_sword_4", "idle animation"},
    {"effects/warning effects/warning_bar effects/warning_fan effects/warning_band",
     "attack_area area_blink attack_area_center"},
    {"effects/field_fire effects/field_ice effects/field_web effects/field_beer", "on idle off"},
    {"effects/cut_novice effects/cut_crusader", "attack skill_1"},
    {"effects/burst_hit effects/burst_heal", "on attack animation"},
    {"effects/strike effects/strike_sword", "on*"},
    {"effects/beam", "laser shadow attack attack_shadow skill_1 on idle off"},
    {"effects/shot_fire effects/shot_scythe", "on idle off end move animation"},
    {"effects/spikes", "attack on"},
    {"effects/tentacle", "on idle attack* off"},
    {"ui/flash",
     "on off idle stat stat1 stat2 stat3 dragon_stat dragon_off bottom bottom2 jewel rune success fail success_weapon "
     "fail_weapon "
     "on_bg on_off on_cha circle_btn_on gauge_on stat_idle stat_on_idle gold back level_up normal animation"},
    {"ui/grade", "on_0 idle_0 on_8 idle_8"},
    {"ui/medal", "on_0 idle_0 on_4 idle_4"},
    {"ui/chest ui/chest_gold",
     "idle sleep auto open open1 open2* open_1 open_idle idle_close idle_close_full idle_close_sleep on on_idle"},
    {"ui/hammer", "on* idle"},
    {"ui/hand", "on animation appear dead"},
    {"ui/banner", "on idle off on_1 idle_1 off_1"},
    {"ui/ball", "on idle off"},
    {"ui/dragon_button_0 ui/dragon_button_7", "on idle off skill skill_off"},
    {"ui/pick", "idle_0 idle_1 idle_2 idle_3 idle_4"},
    {"ui/gate ui/rocks", "idle open close dead dead_idle cave_2_off"},
    {"ui/totem_0", "on idle off"},
    {"ui/plot", "loding idle seed_1 plant1 plant2 plant3 elixir_1 elixir_2 harvest harvest_animal"},
    {"ui/trip", "idle_1 on_1* on_idle_1 idle_5 on_5* on_idle_5"},
    {"ui/blessing", "on_atk off_atk on_evasion off_evasion"},
    {"ui/cell", "idle_1 idle_6 on_1 on_6 cha"},
    {"ui/ripple", "idle on_idle"},
    {"ui/stamp", "on idle"},
    {"ui/switch", "on off"},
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

TEST_F(Figures, CanAllBeRead) {
  std::vector<std::string> names;
  for (const std::string& path : ContentFiles::List("skeletons"))
    if (path.ends_with(".json")) names.push_back(path.substr(10, path.size() - 15));
  const auto figures = Json::Parse(*ContentFiles::Read("skeletons/figures.json"));
  for (const auto& [name, _] : figures->Members()) names.push_back(name);
  std::erase(names, "figures");
  EXPECT_GT(names.size(), 200u);
  for (const std::string& name : names)
    for (const std::string& error : SkeletonData::Check(name)) ADD_FAILURE() << name << ": " << error;
}

TEST_F(Figures, PlayAllThatTheGameAsksOfThem) {
  for (const Need& need : Needs)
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
