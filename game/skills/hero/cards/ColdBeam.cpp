/*
 * Picks up to MaxCount opponents within 6 units once, then fires at them one after another. Each
 * shot shows its muzzle effect, waits 0.2 seconds and launches a beam with its own attack roll at
 * where the target stands by then.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A freezing beam at each of the first opponents near the caster.
class ColdBeam : public CardSkill {
  CONTENT(ColdBeam);

 public:
  FIELD(Ref<Template>, ProjObj);
  // Shines where a beam is about to start.
  FIELD(Ref<Template>, Spawner);
  FIELD(int, MaxCount, 2);

 private:
  Routine SkillRoutine(Player& caster) const override {
    co_await NextFrame{};
    std::vector<Ref<Player>> targets;
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 6, Skip::Unhurtable))
      if (int(targets.size()) < MaxCount) targets.emplace_back(&unit);
    for (std::size_t i = 0; i < targets.size(); ++i) {
      // The first beam starts 1.5 to the right of the caster, every later one 1.5 to the left. The
      // point is fixed before the wait, so the beam leaves from where the effect shines.
      const Vec3 muzzle = PositionOf(caster) + Vec3(i == 0 ? 1.5f : -1.5f, 0);
      ShowEffect(Spawner, muzzle, 2.5f);
      co_await Seconds{0.2f};
      // A target can vanish during the waits; its beam is then dropped, not given to another.
      if (!targets[i]) continue;
      Projectile& beam = *Spawn<Projectile>(ProjObj, muzzle);
      beam.SetDir(&caster, RollAttack(caster, GetDamageRate(caster)), PositionOf(*targets[i]), 0);
      beam.SetKnockbackPower(0.3f, 2);
    }
  }
};
REGISTER(ColdBeam);

}  // namespace kestrune
