#include "game/growth/items/StackedPanel.h"

#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(StackedPanel);

void StackedPanel::Present() {
  object->Show();
  if (object->IsShownInTree()) PopupManager::Instance()->PushPopup(this);
}

void StackedPanel::OnHide() {
  if (PopupManager* popups = PopupManager::Instance()) popups->RemovePopup(this);
}

}  // namespace kestrune
