#include "game/quests/NavigatorHand.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Touches.h"
#include "engine/ui/WidgetGroup.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/ui/ContentAlertWindow.h"

namespace kestrune {

REGISTER(NavigatorHand);

namespace {

constexpr float HandSize = 110;

// The layouts of other modes keep the buttons shown, but transparent.
bool IsVisible(const Object& widget) {
  for (const Object* part = &widget; part; part = part->Parent())
    if (const Ref<WidgetGroup> group = part->Get<WidgetGroup>(); group && group->Opacity == 0) return false;
  return widget.IsShownInTree();
}

}  // namespace

void NavigatorHand::ActivateHand() {
  Tween::KillOn(object);
  object->SetWorldPosition(Root::Instance()->HUD->ContentAlert->Icon->object->WorldPosition());
  isDeactivateAnim = false;
  shownButton = nullptr;
  shownPlace.reset();
  // The hand may just be vanishing.
  skeletonAnim->Clear();
  skeletonAnim->ToRest();
  skeletonAnim->Set("animation", true);
  object->SetLocalScale(1);
  skeletonAnim->object->SetLocalScale(1);
  object->Show();
  Light->Hide();
}

void NavigatorHand::DeactivateHand() {
  shownButton = nullptr;
  shownPlace.reset();
  if (!object->IsShown() || std::exchange(isDeactivateAnim, true)) return;
  Light->Hide();
  skeletonAnim->Set("dead").OnComplete(this, [this] {
    isDeactivateAnim = false;
    object->Hide();
  });
}

bool NavigatorHand::ShowWayTo(const Object& button, float moveTime) {
  if (!Root::Instance()->HUD->IsAllPopupClosed() || !IsVisible(button)) return false;
  ActivateHand();
  shownButton = &button;
  MoveTo(button.WorldPosition(), moveTime, {this, [this] { Light->Show(); }});
  return true;
}

Routine NavigatorHand::PointAgain(Ref<NavigatorHand> hand, Ref<const Object> button) {
  constexpr float MoveTime = 0.5f;
  while (!Root::Instance()->HUD->IsAllPopupClosed()) co_await NextFrame{};
  if (hand && button) hand->ShowWayTo(*button, MoveTime);
}

void NavigatorHand::PointInto(const Object& place) {
  ActivateHand();
  shownPlace = &place;
  FollowPlace();
}

void NavigatorHand::FollowPlace() {
  const Root& root = *Root::Instance();
  if (!*shownPlace || !(*shownPlace)->IsShownInTree() || !root.HUD->IsAllPopupClosed()) return DeactivateHand();
  const Rectangle view = root.UICam->View();
  const float margin = HandSize * object->WorldScale().x;
  const Vec2 position = root.MainCam->ToOther(*root.UICam, (*shownPlace)->WorldPosition());
  object->SetWorldPosition({std::clamp(position.x, view.min.x + margin, view.max.x - margin),
                            std::clamp(position.y, view.min.y + margin, view.max.y - margin)});
}

void NavigatorHand::MoveTo(Vec3 position, float moveTime, Action action) {
  // The hand hangs below its fingertip, so it points from above at what lies on the lower edge of the screen.
  const float room = position.y - Camera::OfInterface()->View().min.y;
  skeletonAnim->object->SetLocalScale({1, room < HandSize * object->WorldScale().y ? -1.0f : 1.0f, 1});
  Appear({this, [=, this] { Tween::Move(object, position, moveTime).RealTime().OnDone(action); }});
}

void NavigatorHand::MoveTo(float x, float y, float moveTime, Action action) {
  Appear({this, [=, this] { Tween::MoveAnchored(object->GetRect(), {x, y}, moveTime).RealTime().OnDone(action); }});
}

void NavigatorHand::Appear(Action move) {
  Tween::KillOn(object);
  isDeactivateAnim = false;
  skeletonAnim->Clear();
  skeletonAnim->ToRest();
  skeletonAnim->TimeScale = 0.5f;
  skeletonAnim->Set("appear").OnComplete(this, [move]() mutable { move.Run(); });
  skeletonAnim->Queue("animation", true);
}

void NavigatorHand::OnFrame() {
  for (const Touches::Finger& finger : Touches::New())
    if (finger.isOnWidget) return DeactivateHand();
  if (shownPlace) return FollowPlace();
  if (shownButton && !shownButton->IsShown()) return DeactivateHand();
  HUD& hud = *Root::Instance()->HUD;
  if (!shownButton || hud.IsAllPopupClosed()) return;
  Tween::KillOn(object);
  object->Hide();
  hud.StartRoutine(PointAgain(this, std::exchange(shownButton, nullptr)));
}

}  // namespace kestrune
