// The windows that belong to the main screen itself instead of the content container.
#include "engine/ui/Button.h"
#include "game/hud/HUD.h"
#include "game/shop/membership/MembershipLevelUpPopup.h"
#include "game/social/PolicyPopup.h"
#include "game/social/SideMenu.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/mail/MailPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

void HUD::ActivateMailPopup() {
  MailPopup->object->Show();
  MailPopup->Initialize();
  PopupManager::Instance()->PushPopup(MailPopup.Get());
  if (IsOpen(ContentUI->SideMenu)) ContentUI->DeactivateSideMenu();
}

void HUD::DeactivateMailPopup() {
  MailPopup->object->Hide();
  PopupManager::Instance()->RemovePopup(MailPopup.Get());
}

void HUD::ActivateMembershipLevelUp(int membershipLevel) {
  MembershipLevelUpPopup->object->Show();
  MembershipLevelUpPopup->Initialize(membershipLevel);
}

void HUD::ActivatePlatformSelect() {
  PlatformSelectWindow->object->Show();
  PlatformSelectWindow->Initialize();
  PopupManager::Instance()->PushPopup(PlatformSelectWindow.Get());
}

void HUD::DeactivatePlatformSelect() {
  PopupManager::Instance()->RemovePopup(PlatformSelectWindow.Get());
  PlatformSelectWindow->object->Hide();
}

void HUD::ActivatePolicyPopup() {
  PolicyPopup->object->Show();
  PolicyPopup->Initialize();
}

}  // namespace kestrune
