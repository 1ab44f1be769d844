#include "game/arena/UserInfoPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(UserInfoPopup);

void UserInfoPopup::Initialize(Ref<ContentUI> content, std::string, int) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void UserInfoPopup::Close() {
  contentUI->DeactivateUserInfoPopup();
}

}  // namespace kestrune
