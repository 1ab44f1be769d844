/*
 * Swings a sword in a circle around its executor and finishes with a blow over an area.
 * SetExecutor starts the swing, and OnFrame moves, turns and redraws the blade until lifeTime runs
 * out. The end of the "off" animation then calls Slam, which returns the object to the pool.
 * During the swing, units that the blade enters take a tenth of the damage.
 */
#include "game/skills/weapons/BigSword.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(BigSword);

void BigSword::SetExecutor(Ref<Player> executor, double newDamage, bool isRight) {
  Executor = executor;
  damage = newDamage;
  isRightDirection = isRight;
  Degree = 0;
  lifeTime = MaxLifeTime;
}

Vec3 BigSword::Pivot() const {
  return PositionOf(*Executor) + Vec3(0, 0.5f);
}

void BigSword::OnFrame() {
  // One picture for each eighth of a turn.
  constexpr std::array Pictures{"2", "1", "8", "7", "6", "5", "4", "3"};
  if (!Executor || lifeTime <= 0) return;
  const float step = Time::Delta() * Speed, turn = object->WorldTurn();
  object->SetWorldPosition(Pivot() + AtAngle(Degree) * 3);
  // The remainder is the shorter way round, between -180 and 180, and the clamp limits it to this
  // frame's step. With turn 350, Degree 10 and step 8, the difference is 20, so the blade turns to
  // 358. The added 720 keeps a slightly negative sum from giving a negative angle.
  const float turned = std::fmod(turn + std::clamp(std::remainder(Degree - turn, 360.0f), -step, step) + 720, 360.0f);
  object->SetWorldTurn(turned);
  // A turn of 100 gives index 2, which is picture "8". The animation is set only when the picture
  // changes, so it is not restarted each frame.
  if (const char* picture = Pictures.at(std::size_t(turned / 45) % 8); Anim->Current() != picture)
    Anim->Set(picture, true);
  Degree = std::fmod(Degree + (isRightDirection ? step : -step), 360.0f);
  lifeTime -= Time::Delta();
  // The check at the top turns later frames away, so this is reached once for each swing.
  if (lifeTime <= 0) Anim->Set("off").OnComplete(this, [this] { Slam(); });
}

void BigSword::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit || lifeTime <= 0) return;
  Hit(*unit, damage * 0.1, Executor);
  ShowHit(HitFx, *unit);
}

// The touched unit and its neighbours go the way that the blade goes.
void BigSword::OnTriggerStay(Collider& other) {
  constexpr Skip Spared = Skip::Followers | Skip::Invincible | Skip::OwnSide;
  const Player* touched = TouchedUnit(other, Executor, Spared);
  if (!touched) return;
  const Vec3 out = Direction(object->WorldPosition(), PositionOf(*touched));
  // This is the outward direction turned by 90 degrees: (1, 0) becomes (0, 1) when
  // isRightDirection is set, and (0, -1) otherwise.
  const Vec3 along = Vec3(-out.y, out.x) * (isRightDirection ? 1 : -1);
  for (Player& unit : VictimsInCircle(*Executor, PositionOf(*touched), 3, Spared)) unit.AddKnockBack(along, 0.15f, 4);
}

void BigSword::Slam() {
  // Without an executor the blow is left out, but the object still goes back to the pool.
  if (Executor) {
    const Vec3 position = object->WorldPosition();
    // The centre lies beyond the blade: if the executor has stood still, the blade is 3 from the
    // pivot and the centre 3 + 7.5 = 10.5 from it.
    for (Player& unit : VictimsInCircle(*Executor, position + (position - Pivot()) * 2.5f, 7, Skip::Unpushable)) {
      ShowHit(HitFx, unit, 0.3f);
      Hit(unit, damage, Executor);
    }
  }
  Degree = 0;
  ReturnToPool(object);
}

}  // namespace kestrune
