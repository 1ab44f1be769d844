#pragma once

#include "game/skills/hero/HeroMove.h"

namespace kestrune {

// The cast that the dragon swords share: one animation, each of whose event keys releases the sword's power.
class SwordSkill : public HeroMove {
  CONTENT(SwordSkill);

 public:
  FIELD(Ref<Template>, AttackFx);
  FIELD(std::string, HeroAniName, "sword_power");
  // In percent; it counts only when the table has no row for the sword.
  FIELD(float, DmgRate, 100);
  FIELD(int, DragonSwordIdx);

  float GetDamageRate() const;

 protected:
  double DamageOf(const Player& caster) const { return caster.MaxAtkPower * GetDamageRate(); }
  virtual void Unleash(Player& /*caster*/) const {}

 private:
  Routine SkillRoutine(Player& caster) const final;
};

}  // namespace kestrune
