#include "game/shop/FundContentPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FundContentPopup);

void FundContentPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void FundContentPopup::Close() {
  contentUI->DeactivateFundContent();
}

void FundContentPopup::CheckFundNotice() {
  PENDING();
}

}  // namespace kestrune
