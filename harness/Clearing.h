#pragma once

#include <string>
#include <vector>

#include "harness/Sandbox.h"

namespace kestrune {

class Skill;

// Turns the sandbox's section into open ground of the size that boss patterns are made for, 24 by 45, and finds who
// casts which skill there.
class Clearing {
 public:
  static constexpr Vec2 Center{100, 100};

  explicit Clearing(Sandbox& field) : field(field) { TakeOver(); }
  // Prepares the ground. To be called again only after the sandbox was replaced by a new one.
  void TakeOver();

  // The paths of all skill assets whose path begins so.
  static std::vector<std::string> SkillPaths(const std::string& folder = "Skill");
  // The first character whose template holds the skill in a slot; -1 when there is none.
  static int CarrierOf(const Skill& skill);

  // That character, with its AI running and no skill ready. A follower goes behind the hero; enemies aim at the hero.
  Ref<Player> AddCharacter(int character, Vec2 position);
  Ref<Player> AddCarrier(const Skill& skill, Vec2 position) { return AddCharacter(CarrierOf(skill), position); }
  // All units and effects go.
  void Clear();
  // As a casting node of a behaviour tree does.
  static void Cast(const Skill& skill, Player& caster);

 private:
  Sandbox& field;
};

}  // namespace kestrune
