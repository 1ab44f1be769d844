#include "game/town/lab/LabContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(LabContent);

void LabContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
