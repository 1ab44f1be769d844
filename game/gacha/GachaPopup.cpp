#include "game/gacha/GachaPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(GachaPopup);

void GachaPopup::Initialize(Ref<ContentUI> content, int) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void GachaPopup::Close() {
  contentUI->DeactivateGacha();
}

}  // namespace kestrune
