#include "game/growth/hero/HeroStatPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(HeroStatPopup);

void HeroStatPopup::Initialize() {
  PENDING();
  BindUIEventListener();
}

void HeroStatPopup::Initialize(const std::vector<double>&, int, int) {
  PENDING();
  BindUIEventListener();
}

void HeroStatPopup::Close() {
  contentUI->DeactivateHeroStat();
}

}  // namespace kestrune
