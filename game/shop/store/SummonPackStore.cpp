#include "game/shop/store/SummonPackStore.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SummonPackStore);

void SummonPackStore::Initialize() {
  PENDING();
}

void SummonPackStore::ScrollTo(int) {
  PENDING();
}

}  // namespace kestrune
