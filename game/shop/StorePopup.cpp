#include "game/shop/StorePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(StorePopup);

void StorePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void StorePopup::InitializeStoreItems() {
  PENDING();
}

void StorePopup::Close() {
  contentUI->DeactivateStore();
  BackButtonAction.Run();
}

}  // namespace kestrune
