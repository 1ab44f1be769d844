/*
 * Repeats a run and an attack ActionCount times: a random point in the caster's section is chosen,
 * Run moves the caster there, and the attack animation calls Shoot at its keys. The AI is held for
 * the whole skill, the agent just for the length of a run. Death ends the skill after the run,
 * without a return to idle.
 */
#include "engine/base/Random.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Dashes across the section, each ending level with the target and in a burst of shots.
class RunAndGun : public RoutineSkill {
  CONTENT(RunAndGun);

 public:
  FIELD(float, DmgRate, 200);
  FIELD(int, ActionCount, 5);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, Projectile);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster) || !caster.PlayerSection) co_return ReturnToIdle(caster, false);
    const Finally busy = HoldAI(caster);
    for (int i = 0; i < ActionCount; ++i) {
      co_await Run(caster, GetRandomPosInBorder(caster));
      if (caster.IsDead()) co_return;
      FaceTarget(caster);
      co_await PlayWithKeys(caster, "attack", [this, &caster] { Shoot(caster); });
    }
    ReturnToIdle(caster, false);
  }

  static Vec3 GetRandomPosInBorder(const Player& caster) {
    // Keeps the goal off the borders: with borders at -10 and 10, x falls between -7 and 7. The
    // section must be more than 6 wide and high, or the lower bound would pass the upper.
    constexpr float Margin = 3;
    const StageSection& section = *caster.PlayerSection;
    const float left = section.BorderLeft->WorldPosition().x, right = section.BorderRight->WorldPosition().x;
    const float bottom = section.BoderDown->WorldPosition().y, top = section.BorderUp->WorldPosition().y;
    const float x = Random::Between(left + Margin, right - Margin);
    return {x, Random::Between(bottom + Margin, top - Margin)};
  }

  // Without its agent, since a rock on the straight way would hold it for ever.
  static Routine Run(Player& caster, Vec3 destination) {
    const Finally straight = HoldAgent(caster);
    // The exchange allows one change of goal, made when less than 1 is left to run. With the goal
    // at (4, 2) and the target at height 6, a caster at (3.5, 2) gets the new goal (4, 6) and runs
    // on for about 4 more. The chance is used up even if there is no target at that moment.
    for (bool isLevelled = false; Distance(PositionOf(caster), destination) > 0.2f && !caster.IsDead();) {
      if (Distance(PositionOf(caster), destination) < 1 && !std::exchange(isLevelled, true) && caster.Target)
        destination.y = PositionOf(*caster.Target).y;
      caster.PlayLoop("rush");
      FaceTarget(caster);
      caster.StepTo(destination, 2 * caster.MoveSpeed);
      co_await NextFrame{};
    }
  }

  void Shoot(Player& caster) const {
    AttachEffect(AttackFx, caster);
    // The word `class` is needed because the field Projectile hides the type of the same name.
    class Projectile& bullet = *Spawn<class Projectile>(Projectile, PositionOf(caster) + Vec3(0, 1));
    bullet.SetKnockbackPower(0.1f, 0.5f);
    bullet.SetTarget(caster.Target, RollAttack(caster, GetDamageRate()), &caster);
  }
};
REGISTER(RunAndGun);

}  // namespace kestrune
