#include "game/quests/NavigatorHand.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(NavigatorHand);

void NavigatorHand::ActivateHand() {
  PENDING();
  object->Show();
  Light->Hide();
}
void NavigatorHand::DeactivateHand() {
  PENDING();
  object->Hide();
}
void NavigatorHand::MoveTo(Vec3, float, Action action) {
  PENDING();
  action.Run();
}

}  // namespace kestrune
