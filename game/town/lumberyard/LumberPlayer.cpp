#include "game/town/lumberyard/LumberPlayer.h"

#include "engine/scene/Time.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/growth/hero/Dresser.h"
#include "game/hud/HUD.h"
#include "game/town/lumberyard/Lumberyard.h"

namespace kestrune {

REGISTER(LumberPlayer);

namespace {

constexpr int MoreReachText = 100009;
constexpr float ToastHeight = 200, Reach = 2, LongReach = 4, ChangeSeconds = 0.5f;
constexpr Vec3 MarkerScale{0.42f, 0.6f, 0.6f};
// Where the hero may walk, without the edges themselves.
constexpr Rectangle Ground{{6, 6}, {128, 100}};

}  // namespace

void LumberPlayer::OnCreate() {
  originMoveSpeed = MoveSpeed;
}

void LumberPlayer::OnStart() {
  Dress(Anim, WornCostumes());
}

void LumberPlayer::Initialize(Ref<Lumberyard> yard) {
  content = yard;
  StopAllRoutines();
  Tween::KillAll(object);
  size = 1;
  object->SetLocalScale(1);
  SetSpeed(1);
  LumberArea = Reach;
  AreaFx->SetLocalScale(MarkerScale);
  SetAnim("idle");
}

void LumberPlayer::SetAnim(std::string_view animation) {
  if (Anim->Current() != animation) Anim->Set(animation, true);
}

void LumberPlayer::OnFrame() {
  if (!content || !content->IsPlaying() || Time::Scale() == 0) return;
  const Vec2 direction{content->LumberJoystick->Horizontal(), content->LumberJoystick->Vertical()};
  object->SetLocalScale({direction.x >= 0 ? size : -size, size, size});
  SetAnim(direction == Vec2() ? "idle" : "rush");
  const Vec2 next = Vec2(object->WorldPosition()) + direction * (MoveSpeed * Time::Delta());
  if (next.x > Ground.min.x && next.x < Ground.max.x && next.y > Ground.min.y && next.y < Ground.max.y)
    object->SetWorldPosition(next);
}

void LumberPlayer::SetArea(float reach, float markerScale) {
  LumberArea = reach;
  Tween::Scale(AreaFx, MarkerScale * markerScale, ChangeSeconds).RealTime();
}

void LumberPlayer::SetSpeed(float factor) {
  MoveSpeed = originMoveSpeed * factor;
  SpeedFx->SetShown(factor > 1);
}

void LumberPlayer::UpgradeArea() {
  Root::Instance()->HUD->ActivateMessage(Localized(MoreReachText), ToastHeight);
  StopRoutine(upgradeAreaRoutine);
  upgradeAreaRoutine = StartRoutine(AreaRoutine());
}

Routine LumberPlayer::AreaRoutine() {
  AreaFx->SetLocalScale(MarkerScale);
  SetArea(LongReach, 2);
  co_await Seconds{5.5f};
  SetArea(Reach, 1);
}

void LumberPlayer::UpgradeMoveSpeed() {
  Root::Instance()->HUD->ActivateMessage(Localized(Texts::Faster), ToastHeight);
  StopRoutine(moveSpeedRoutine);
  moveSpeedRoutine = StartRoutine(SpeedRoutine());
}

Routine LumberPlayer::SpeedRoutine() {
  SetSpeed(1.5f);
  co_await Seconds{5};
  SetSpeed(1);
}

void LumberPlayer::SetToBoostMode() {
  Tween::To(this, size, 2, ChangeSeconds);
  SetArea(LongReach, 1.2f);
  SetSpeed(2);
}

void LumberPlayer::OffBoostMode() {
  Tween::To(this, size, 1, ChangeSeconds);
  SetArea(Reach, 1);
  SetSpeed(1);
}

}  // namespace kestrune
