#pragma once

namespace kestrune {

// The combat stats of a unit as other players meet it.
struct StatData {
  double MaxAtkPower = 1000, EntireHP = 20000, DEF = 100;
  float CRI = 1, CRIDmg = 1, Accuracy = 1, Avoidance = 1, MoveSpeed = 5, SkillDmg = 20;

  // The player's own, as they are now.
  static StatData OfHero();
  static StatData OfDragon(int dragon);
};

}  // namespace kestrune
