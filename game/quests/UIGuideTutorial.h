#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Tween.h"
#include "engine/ui/TouchLock.h"

namespace kestrune {

// Guides a new player: a hand points at the one button that can be pressed, a character speaks. The other buttons are
// held by a touch lock, so each keeps its own state. Dialogs stay usable.
class UIGuideTutorial : public Component {
  CONTENT(UIGuideTutorial);

 public:
  static constexpr float SpeechHeight = -400;

  FIELD(Ref<class GuideTutorialHand>, TutorialHand);
  FIELD(Ref<class GuideTutorialNPC>, TutorialNPC);

  // Starts a step, which ends when the button on `target` is pressed; a step that still runs is dropped. Does nothing
  // outside the battle and the town. Without a button to press the action runs at once, so that a chain never sticks.
  void ActivateHand(std::string anim, Ref<Object> target, Action deactivateAction, bool reverseHand = false,
                    bool worldTarget = false, bool addFader = false);
  // One dimmed step after the other. Each button is asked for when its turn has come, since a press may make it.
  using Target = std::function<Ref<class Button>()>;
  void ActivateHands(std::vector<Target> targets, Action endAction);
  // Ends the step and runs its action.
  void DeactivateHand();
  // Ends the step and every lock without the action.
  void ReleaseTutorial();
  bool IsHandActive() const;
  Ref<class Button> TargetButton() const { return targetButton; }

  // Locks the screen for the pause before the next step.
  void DeactivateAllButtons();
  // A tap closes the speech, and so does the end of a step.
  void ActivateNPC(std::string text, Action deactivateAction = {}, float posY = SpeechHeight);

  // A tap during a step, with the real time at which it began. While a tutorial runs it presses the target wherever it
  // lands, but beside the target only once the player has had time to see the hand.
  void OnTap(Vec2 screen, double began);
  void OnLateFrame() override;

 private:
  void SetTargetButton(Ref<class Button> button);
  void FollowTarget();
  void EndStep();

  Ref<class Button> targetButton;
  Ref<class SpotlightMark> mark;
  bool isWorldTarget = false;
  Action DeactivateAction;
  Tween tutorialSeq;
  std::optional<TouchLock> stepLock, pauseLock;
  double pauseStart = 0, stepStart = 0;
};

}  // namespace kestrune
