#include "game/battle/units/VirtualJoyStick.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/modes/worldboss/WorldBoss.h"

namespace kestrune {

REGISTER(VirtualJoyStick);

namespace {
constexpr float RestHeight = -150;
}

void VirtualJoyStick::Init(float pos) {
  constexpr float WorldBossHeight = -30;
  Rect::Of(*object).SetAnchoredPosition({0, WorldBoss::Instance() ? WorldBossHeight : pos});
  Rect::Of(*imageController->object).SetAnchoredPosition({});
  touchPosition = {};
  canvasGroup->Opacity = 0;
}

void VirtualJoyStick::EnableJoyStickImage() {
  canvasGroup->Opacity = 1;
  imageBackground->Color = imageController->Color = {1, 1, 1, 1};
}

void VirtualJoyStick::DisableJoyStickImage() {
  imageBackground->Color = {1, 1, 1, 0};
  imageController->Color = {0, 0, 0, 0};
}

void VirtualJoyStick::EnableJoystickWithAnim() {
  constexpr float Seconds = 0.7f;
  Anim = true;
  Init(-235);
  object->SetLocalScale(1.3f);
  imageBackground->Color = imageController->Color = {1, 1, 1, 1};
  Tween::To(canvasGroup.Get(), canvasGroup->Opacity, 1, Seconds).RealTime();
  Tween::Scale(object, 1, Seconds).RealTime().OnDone(this, [this] { Anim = false; });
}

void VirtualJoyStick::Press(Vec2 place) {
  EnableJoyStickImage();
  object->SetWorldPosition({place, object->WorldPosition().z});
}

void VirtualJoyStick::Drag(Vec2 place) {
  if (Anim) return;
  if (Root::Instance()->IsLoadingStage) return Init(RestHeight);
  Rect& ring = Rect::Of(*object);
  const Vec2 reach = ring.Size() / 2, offset = object->ToWorld().Inverse() * place - ring.Area().Center();
  touchPosition = {offset.x / reach.x, offset.y / reach.y};
  if (touchPosition.LengthSquared() > 1) touchPosition = touchPosition.Normalized();
  Rect::Of(*imageController->object).SetAnchoredPosition({touchPosition.x * reach.x, touchPosition.y * reach.y});
}

void VirtualJoyStick::Release() {
  if (!Anim) Init(RestHeight);
}

}  // namespace kestrune
