#pragma once

#include "game/skills/kit/Casting.h"

namespace kestrune {

struct HeroSkillData;

// The skill of a card. Cooldown and damage rate come from its row of the skill table. A cast runs beside whatever else
// the hero does.
class CardSkill : public RoutineSkill {
  CONTENT(CardSkill);

 public:
  // The number of its row, which HeroSkillLoader tells it.
  int SkillID = 0;

  // Null when the table has no such row.
  const HeroSkillData* Row() const;
  float GetCoolDown() const override;
  // What an attack value is multiplied by. The card's level is the local player's, whoever casts.
  float GetDamageRate(const Player& executor) const;
};

}  // namespace kestrune
