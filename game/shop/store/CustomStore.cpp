/*
 * Registers the costume tab, whose Initialize holds just the PENDING marker.
 */
#include "game/shop/store/CustomStore.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(CustomStore);

void CustomStore::Initialize() {
  PENDING();
}

}  // namespace kestrune
