#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// Guides a new player: a hand points at the one button that can be pressed, a figure speaks.
class UIGuideTutorial : public Component {
  CONTENT(UIGuideTutorial);

 public:
  Ref<Object> TutorialHand, TutorialNPC;
  Ref<class Button> targetButton;

  void ActivateHand(std::string anim, Ref<Object> target, Action deactivateAction, bool reverseHand = false,
                    bool worldTarget = false, bool addFader = false);
  void ActivateNPC(int textId, Action closeAction);
  void DeactivateAllButtons();
  void ReleaseTutorial();
};

}  // namespace kestrune
