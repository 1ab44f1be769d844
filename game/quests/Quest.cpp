#include "game/quests/Quest.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Quest);

void Quest::AddProgress(int, int) {
  PENDING();
}

}  // namespace kestrune
