#include "game/battle/units/Projectile.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Projectile);

void Projectile::SetTarget(Ref<Player>, double, Ref<Player>) {
  PENDING();
}
void Projectile::SetTargetPos(Ref<Player>, Vec3, double, Ref<Player>) {
  PENDING();
}
void Projectile::SetDir(Ref<Player>, double, Vec3, float) {
  PENDING();
}
void Projectile::SetHoming(Ref<Player>, double, Ref<Player>) {
  PENDING();
}
void Projectile::SetKnockbackPower(float, float) {
  PENDING();
}
void Projectile::SetSpeedAftertime(float, float) {
  PENDING();
}
void Projectile::ActivateTrail(bool) {
  PENDING();
}
void Projectile::SetAim(Vec3, float) {
  PENDING();
}
void Projectile::Restore() {
  PENDING();
}
void Projectile::DoNormalMove() {
  PENDING();
}
void Projectile::DoHomingMove() {
  PENDING();
}
void Projectile::DoCurveMove() {
  PENDING();
}

}  // namespace kestrune
