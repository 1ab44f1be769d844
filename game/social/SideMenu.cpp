#include "game/social/SideMenu.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(SideMenu);

void SideMenu::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void SideMenu::Close() {
  contentUI->DeactivateSideMenu();
}

}  // namespace kestrune
