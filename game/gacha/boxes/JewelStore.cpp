#include "game/gacha/boxes/JewelStore.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(JewelStore);

void JewelStore::Initialize() {
  PENDING();
}

bool JewelStore::TakeBackKey() {
  PENDING();
  return false;
}

}  // namespace kestrune
