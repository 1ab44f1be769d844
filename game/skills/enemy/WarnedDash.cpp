#include "game/skills/enemy/WarnedDash.h"

#include "engine/base/Random.h"
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(WarnedDash);

Routine WarnedDash::Charge(Player& caster, Manner manner) const {
  if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
  Play(caster, manner.Threat, true);
  const Vec3 direction = WarnOfDash(AreaFx, caster, *caster.Target);
  co_await Seconds{2};

  Speak(caster, manner.CryTexts.at(Random::Range(0, 3)));
  PlaySound("troll_skill");
  Play(caster, manner.Charge, manner.Whirls);
  caster.LookAtTargetPos(PositionOf(caster) + direction);
  const Borrowed effect = AttachEffect(AttackFx, caster);
  co_await Dash(caster, direction, manner.Seconds, HitFx);
  ReturnToIdle(caster, false);
}

}  // namespace kestrune
