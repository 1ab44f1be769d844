#include "game/gacha/boxes/RuneStore.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(RuneStore);

void RuneStore::Initialize() {
  PENDING();
}

bool RuneStore::TakeBackKey() {
  PENDING();
  return false;
}

}  // namespace kestrune
