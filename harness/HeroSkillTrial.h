#pragma once

#include <string>
#include <vector>

#include "game/battle/units/Player.h"
#include "harness/Sandbox.h"

namespace kestrune {

// One skill of the player's side in the sandbox, with a caster that does nothing else. The skill is named by its asset
// below "Skill/", like "Card/Meteor". At its end everything goes back to the pool.
class HeroSkillTrial {
 public:
  static constexpr Vec2 Center{12, 6};
  static constexpr double Attack = 10000, Health = 1e9;
  // All skills of a folder: "Card", "Class", "Sword", "Dragon", "Form" or "Summon".
  static std::vector<std::string> SkillsIn(std::string_view folder);

  HeroSkillTrial(Sandbox& field, std::string_view name);
  HeroSkillTrial(const HeroSkillTrial&) = delete;
  ~HeroSkillTrial();

  // The offset is from the hero. The first enemy becomes the caster's target.
  Ref<Player> AddEnemy(Vec2 offset, int character = 1);
  // An enemy that never acts.
  Ref<Player> AddDummy(Vec2 offset, int character = 1);
  // As its caller in the game does.
  void Cast();

  Ref<class Skill> Skill;
  // The caster is the hero, or the dragon that owns the skill.
  Ref<Player> Hero, Caster;

 private:
  Sandbox& field;
  bool isCard;
};

}  // namespace kestrune
