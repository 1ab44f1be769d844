#include "game/battle/stage/SummonPortal.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(SummonPortal);

int SummonPortal::GetRemainedEnemyCount() const {
  PENDING();
  return 0;
}
void SummonPortal::SetMaxSummonCount(int) {
  PENDING();
}

}  // namespace kestrune
