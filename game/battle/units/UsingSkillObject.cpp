#include "game/battle/units/UsingSkillObject.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(UsingSkillObject);

void UsingSkillObject::Activate(Ref<class Sprite>) {
  PENDING();
}

}  // namespace kestrune
