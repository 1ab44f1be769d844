#include "game/shop/store/PackageStore.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(PackageStore);

void PackageStore::Initialize() {
  PENDING();
}

}  // namespace kestrune
