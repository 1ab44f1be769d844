#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The hand that flies to a button that has just opened, and points at it until the player touches the screen.
class NavigatorHand : public Component {
  CONTENT(NavigatorHand);

 public:
  FIELD(Ref<class Skeleton>, skeletonAnim);
  // For the caller to show when the hand has arrived.
  FIELD(Ref<Object>, Light);

  // At the icon of the banner that tells what has opened.
  void ActivateHand();
  void DeactivateHand();
  // Flies from the banner to a button of the main screen and lights up there. False when a window is open or the button
  // cannot be seen. If a window opens by itself later, the hand points again once all windows are closed.
  bool ShowWayTo(const Object& button, float moveTime);
  // Hangs over something in the battle and follows it, at the edge of the screen while that is out of sight.
  void PointInto(const Object& place);
  bool PointsIntoBattle() const { return shownPlace.has_value(); }
  // To a place in the world of the interface, in real time. The action runs on arrival.
  void MoveTo(Vec3 position, float moveTime, Action action);
  // The same to an anchored position.
  void MoveTo(float x, float y, float moveTime, Action action);

  void OnFrame() override;

 private:
  void Appear(Action move);
  void FollowPlace();
  static Routine PointAgain(Ref<NavigatorHand> hand, Ref<const Object> button);

  bool isDeactivateAnim = false;
  // What it points at on the main screen.
  Ref<const Object> shownButton;
  // What it follows in the battle; null once that is gone.
  std::optional<Ref<const Object>> shownPlace;
};

}  // namespace kestrune
