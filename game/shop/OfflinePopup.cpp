#include "game/shop/OfflinePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(OfflinePopup);

void OfflinePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void OfflinePopup::Close() {
  contentUI->DeactivateOfflinePopup();
  OnCloseAction.Run();
}

}  // namespace kestrune
