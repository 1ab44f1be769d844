/*
 * Shows the tornadoes together above the caster and sends them to their posts after a short pause.
 * The routine runs on the caster and holds them until then.
 */
#include "engine/base/Random.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/TornadoProjectile.h"

namespace kestrune {

// Tornadoes take their posts evenly around the caster.
class Tornado : public CardSkill {
  CONTENT(Tornado);

 public:
  FIELD(Ref<Template>, TornadoObj);
  FIELD(int, MaxCount, 3);

  void Execute(Player& caster) const override { caster.StartRoutine(ExecuteRoutine(caster)); }

 private:
  Routine ExecuteRoutine(Player& caster) const {
    const float start = float(Random::Range(0, 360));
    PlaySound("Tornado");
    std::vector<Borrowed> tornadoes;
    for (int i = 0; i < MaxCount; ++i) {
      tornadoes.emplace_back(ShowEffect(TornadoObj, PositionOf(caster) + Vec3(0, 1.5f), 2));
      // With three tornadoes and a start of 50 the angles are 50, 170 and 290.
      tornadoes.back()->Get<TornadoProjectile>()->Degree = 360.0f / MaxCount * i + start;
    }
    co_await Seconds{0.2f};
    // One roll is shared by all the tornadoes.
    const double damage = RollAttack(caster, GetDamageRate(caster));
    for (Borrowed& tornado : tornadoes) {
      if (tornado.Get()) tornado->Get<TornadoProjectile>()->SetTargetPos(&caster, damage);
      // Once sent, a tornado must outlast the routine, so the hold on it ends here.
      tornado.Dismiss();
    }
  }
};
REGISTER(Tornado);

}  // namespace kestrune
