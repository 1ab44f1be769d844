/*
 * Both skills tie their throws to keys of the skill_3 animation and share ThrowStone, which turns
 * the caster and launches the projectile. ThrowStone leaves the damage to the virtual StoneDamage,
 * and the subclass also replaces Execute to chain three animations.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// One stone at the target, with the golem's attack.
class GolemThrowStone : public Skill {
  CONTENT(GolemThrowStone);

 public:
  FIELD(Ref<Template>, StonePrefab);
  FIELD(float, KnockbackPower, 3.5f);

  void Execute(Player& caster) const override {
    PlaySound("golem_skill3");
    IdleAfter(*this, caster, PlayWithKeys(caster, "skill_3", [this, &caster] { ThrowStone(caster); }));
  }

 protected:
  virtual double StoneDamage(const Player& caster) const { return RollAttack(caster); }

  void ThrowStone(Player& caster) const {
    // The target may be gone by the time the key fires. StoneDamage is called after this check and
    // may rely on it.
    if (!caster.Target) return;
    FaceTarget(caster);
    Projectile& stone = *Spawn<Projectile>(StonePrefab, PositionOf(caster));
    stone.SetTarget(caster.Target, StoneDamage(caster), &caster);
    stone.SetKnockbackPower(0.3f, KnockbackPower);
  }
};
REGISTER(GolemThrowStone);

// Three in a row, each for a tenth of the target's full health.
class GolemThrowMultipleStone : public GolemThrowStone {
  CONTENT(GolemThrowMultipleStone);

 public:
  void Execute(Player& caster) const override {
    const auto throwStone = [this, &caster] { ThrowStone(caster); };
    FaceTarget(caster);
    PlaySound("golem_skill3");
    PlayedAnimation last = PlayWithKeys(caster, "skill_3", throwStone);
    // One throw is already playing, so two more make three; last ends up as the final one, after
    // which the caster goes idle.
    for (int i = 0; i < 2; ++i) {
      PlaySound("golem_skill3");
      last = PlayNext(caster, "skill_3").OnEvent(&caster, throwStone);
    }
    IdleAfter(*this, caster, last);
  }

 private:
  // A target with a full health of 1000 takes 100 from each stone.
  double StoneDamage(const Player& caster) const override { return caster.Target->EntireHP * 0.1; }
};
REGISTER(GolemThrowMultipleStone);

}  // namespace kestrune
