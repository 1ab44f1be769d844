#include "engine/base/Random.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/objects/Bombs.h"

namespace kestrune {

// Bombs are thrown one after another: at a boss if there is one, else into the thickest crowd.
class DropBomb : public CardSkill {
  CONTENT(DropBomb);

 public:
  FIELD(Ref<Template>, BombObject);
  FIELD(int, Count, 5);
  // How far they are scattered when the search finds no body at all.
  FIELD(float, Range, 6);
  FIELD(float, FindTargetRadius, 15);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const double damage = RollAttack(caster, GetDamageRate(caster));
    for (int i = 0; i < Count; ++i) {
      Spawn<DroppedBomb>(BombObject, PositionOf(caster))
          ->StartMove(&caster, FindTargetPos(caster, i, float(360 / Count)), damage);
      co_await Seconds{0.25f};
    }
  }

  Vec3 FindTargetPos(const Player& caster, int i, float degree) const {
    Hits found = Physics::InCircle(PositionOf(caster), FindTargetRadius);
    if (found.IsEmpty()) {
      const float angle = i * degree + Random::Between(-degree / 2, degree / 2);
      return PositionOf(caster) + AtAngle(angle) * Random::Between(Range - 2, Range + 2);
    }
    const Victims opponents(std::move(found), &caster, Skip::OwnSide | Skip::Invincible);
    for (const Player& unit : opponents)
      if (unit.IsBoss) return PositionOf(unit);
    return DensestPosition(opponents, FindTargetRadius).value_or(PositionOf(caster));
  }
};
REGISTER(DropBomb);

}  // namespace kestrune
