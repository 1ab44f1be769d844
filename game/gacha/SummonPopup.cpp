#include "game/gacha/SummonPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(SummonPopup);

void SummonPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void SummonPopup::Close() {
  contentUI->DeactivateSummonPopup();
}

}  // namespace kestrune
