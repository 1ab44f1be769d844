#include "game/modes/DungeonListItem.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DungeonListItem);

void DungeonListItem::ActivateArrow() {
  PENDING();
}

}  // namespace kestrune
