/*
 * Places the guide's hand at a target and passes taps on to the guide found among its parents.
 * OnTouchDown notes the real time, so that OnTap can also report when the finger went down.
 */
#include "game/quests/guides/GuideTutorialHand.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Rect.h"
#include "game/quests/UIGuideTutorial.h"

namespace kestrune {

REGISTER(GuideTutorialHand);

void GuideTutorialHand::SetAnim(std::string_view anim) {
  skeletonAnim->Set(anim, true);
}

void GuideTutorialHand::PointAt(Vec2 position) {
  constexpr float HandSize = 110;
  Pointer->SetWorldPosition(position);
  const Vec2 local = Pointer->LocalPosition();
  const Rectangle screen = object->GetRect()->Area();
  const bool hangsBelow = Pointer->LocalScale().y > 0 && local.y < screen.min.y + HandSize;
  // If the area's right edge is at 540, the limit is 430: a hand at 431 is mirrored, one at 430 is
  // not. A pointer whose own y scale is not positive is not turned over at the lower edge.
  skeletonAnim->object->SetLocalScale({local.x > screen.max.x - HandSize ? -1.0f : 1.0f, hangsBelow ? -1.0f : 1.0f, 1});
}

void GuideTutorialHand::OnTouchDown(const Touch&) {
  touchedAt = Time::RealNow();
}

void GuideTutorialHand::OnTap(const Touch& touch) {
  object->GetInParents<UIGuideTutorial>()->OnTap(touch.screen, touchedAt);
}

}  // namespace kestrune
