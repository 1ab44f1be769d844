#include "game/quests/NavigatorHand.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(NavigatorHand);

void NavigatorHand::ActivateHand() {
  PENDING();
}
void NavigatorHand::DeactivateHand() {
  PENDING();
}
void NavigatorHand::MoveTo(Vec3, float, Action action) {
  PENDING();
  action.Run();
}

}  // namespace kestrune
