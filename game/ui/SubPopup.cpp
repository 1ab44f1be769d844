#include "game/ui/SubPopup.h"

#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(SubPopup);

void SubPopup::Open() {
  object->Show();
  BindUIEventListener();
  PopupManager::Instance()->PushPopup(this);
}

void SubPopup::OnHide() {
  if (PopupManager* popups = PopupManager::Instance()) popups->RemovePopup(this);
}

}  // namespace kestrune
