#include "game/skills/enemy/generic/AreaVolley.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/AreaProjectiles.h"

namespace kestrune {

// Four shots that leave sticky webs.
class SpiderKingWeb : public AreaVolley {
  CONTENT(SpiderKingWeb);

 public:
  FIELD(Ref<Template>, SpiderWebPrefab);

 private:
  Routine SkillRoutine(Player& caster) const override {
    return Volley(caster, {.animation = "skill_2", .count = 4, .interval = 0.533f, .spread = 3});
  }
  void Throw(Vec3 point, Player& caster) const override {
    Spawn<SpiderWebProjectile>(SpiderWebPrefab, PositionOf(caster))->SetTarget(point, &caster);
  }
};
REGISTER(SpiderKingWeb);

}  // namespace kestrune
