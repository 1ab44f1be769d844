/*
 * Lets orbs glide out to a ring around the caster and then launches them, either at a target or
 * straight on. Targets are gathered only after the spreading, and that one list serves all the
 * orbs. Until the launch the routine holds the orbs, and then it lets each go.
 */
#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/objects/ChasingOrb.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Orbs spread out from the caster, and then hunt the toughest opponent.
class SummonChasingOrb : public CardSkill {
  CONTENT(SummonChasingOrb);

 public:
  FIELD(Ref<Template>, Orb);
  FIELD(float, FindTargetRange, 15);
  FIELD(int, SummonCount, 2);

 private:
  static Vec3 ChestOf(const Player& caster) { return PositionOf(caster) + Vec3(0, 0.5f); }

  Routine SkillRoutine(Player& caster) const override {
    constexpr float Spreading = 0.4f;
    std::vector<Borrowed> orbs;
    for (int i = 0; i < SummonCount; ++i) {
      // Two orbs get 0 and 180 degrees, each shifted by up to 10 either way.
      const float degrees = Random::Between(-10.0f, 10.0f) + float(i * (360 / SummonCount));
      const Ref<Object> orb = ShowEffect(Orb, ChestOf(caster));
      // A pooled orb may have flown straight the last time, and would not wait here.
      orb->Get<ChasingOrb>()->MoveType = ProjectileType::Homing;
      Tween::Move(orb, ChestOf(caster) + AtAngle(degrees) * 4, Spreading);
      orbs.emplace_back(orb);
    }
    co_await Seconds{Spreading};

    const std::vector<SameUnit> targets =
        Snapshot(VictimsInCircle(caster, PositionOf(caster), FindTargetRange, Skip::Unhurtable | Skip::OutsideSection));
    const double roll = RollAttack(caster, GetDamageRate(caster));
    for (Borrowed& orb : orbs) {
      // An orb may have gone back to the pool during the wait, so it is checked before use.
      if (orb.Get()) Send(*orb->Get<ChasingOrb>(), caster, targets, roll);
      // The launched orb flies on after the routine has ended, so the routine gives up its hold on
      // it.
      orb.Dismiss();
    }
  }

  void Send(ChasingOrb& orb, Player& caster, const std::vector<SameUnit>& targets, double roll) const {
    if (Player* target = ToughestOf(targets)) {
      const double damage = caster.MaxAtkPower * GetDamageRate(caster);
      orb.Init(&caster, damage, targets);
      orb.SetHoming(&caster, damage, target);
    } else {
      // With no target the orb keeps going outward, along the line from the caster's chest through
      // its present place. It carries the one roll that all such orbs share, while homing ones
      // carry the fixed highest attack.
      const Vec3 position = orb.object->WorldPosition();
      orb.MoveType = ProjectileType::Normal;
      orb.SetDir(&caster, roll, position + Direction(ChestOf(caster), position), 0);
    }
    PlayOpening(*orb.Anim);
  }
};
REGISTER(SummonChasingOrb);

}  // namespace kestrune
