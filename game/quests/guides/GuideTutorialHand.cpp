#include "game/quests/guides/GuideTutorialHand.h"

#include "engine/skeleton/Skeleton.h"
#include "game/quests/UIGuideTutorial.h"

namespace kestrune {

REGISTER(GuideTutorialHand);

void GuideTutorialHand::SetAnim(std::string_view anim) {
  skeletonAnim->Set(anim, true);
}

void GuideTutorialHand::OnTouchDown(const Touch& touch) {
  object->GetInParents<UIGuideTutorial>()->OnTouch(touch.screen);
}

}  // namespace kestrune
