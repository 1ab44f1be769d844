#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Presents a new membership level, and goes by itself.
class MembershipLevelUpPopup : public Component {
  CONTENT(MembershipLevelUpPopup);

 public:
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class Image>, ProfileIcon);
  FIELD(Ref<class Skeleton>, MembershipAnim);
  FIELD(Ref<class Label>, VIPLevelText);

  void Initialize(int membershipLevel);
  void FadeInTextAlpha(float seconds);

 private:
  Routine DoMembershipAnim(int level);

  RoutineHandle show;
};

}  // namespace kestrune
