/*
 * Sets up the profile window with a ContentUI, which Close later asks to take it down.
 */
#include "game/social/ProfilePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ProfilePopup);

void ProfilePopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ProfilePopup::Close() {
  contentUI->DeactivateProfilePopup();
}

}  // namespace kestrune
