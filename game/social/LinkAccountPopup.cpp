/*
 * Sets up the account link window with a ContentUI, which Close later asks to take it down.
 */
#include "game/social/LinkAccountPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(LinkAccountPopup);

void LinkAccountPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void LinkAccountPopup::Close() {
  contentUI->DeactivateLinkAccount();
}

}  // namespace kestrune
