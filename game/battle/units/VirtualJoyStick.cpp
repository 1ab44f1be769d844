#include "game/battle/units/VirtualJoyStick.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(VirtualJoyStick);

void VirtualJoyStick::Init(float) {
  PENDING();
}
void VirtualJoyStick::EnableJoyStickImage() {
  PENDING();
}
void VirtualJoyStick::DisableJoyStickImage() {
  PENDING();
}
void VirtualJoyStick::EnableJoystickWithAnim() {
  PENDING();
}

}  // namespace kestrune
