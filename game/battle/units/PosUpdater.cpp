#include "game/battle/units/PosUpdater.h"

namespace kestrune {

REGISTER(PosUpdater);

void PosUpdater::OnLateFrame() {
  if (!target) return;
  object->SetWorldPosition(target->WorldPosition() + addPos);
  if (!target->IsShownInTree()) object->Hide();
}

}  // namespace kestrune
