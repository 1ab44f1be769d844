/*
 * Sets up the window for saved games with a ContentUI, and closes it through that same one.
 */
#include "game/social/ProfileLoadPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ProfileLoadPopup);

void ProfileLoadPopup::Initialize(Ref<ContentUI> content, std::string, const std::vector<AccountData>&, int) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ProfileLoadPopup::Close() {
  contentUI->DeactivateProfileLoad();
}

}  // namespace kestrune
