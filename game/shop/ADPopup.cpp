#include "game/shop/ADPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ADPopup);

void ADPopup::Initailize(Ref<ContentUI> content, Action rewardAction) {
  contentUI = content;
  PENDING();
  rewardAction.Run();
  BindUIEventListener();
}

void ADPopup::Close() {
  contentUI->DeactivateAd();
}

}  // namespace kestrune
