#include "game/shop/TotalSpendPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TotalSpendPopup);

void TotalSpendPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void TotalSpendPopup::Close() {
  contentUI->DeactivateTotalSpend();
}

}  // namespace kestrune
