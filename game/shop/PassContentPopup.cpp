#include "game/shop/PassContentPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(PassContentPopup);

void PassContentPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void PassContentPopup::Close() {
  contentUI->DeactivatePassContent();
}

void PassContentPopup::CheckPassNotice() {
  PENDING();
}

}  // namespace kestrune
