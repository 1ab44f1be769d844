#include "game/ui/ContentWindow.h"

#include "engine/ui/Button.h"
#include "game/ui/ContentUI.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(ContentWindow);

void ContentWindow::AddListeners() {
  if (!contentUI) contentUI = object->GetInParents<ContentUI>();
  CloseBtn->OnClick.Add(this, &ContentWindow::Close);
  BindButtons();
}

void ContentWindow::OnBackButtonPressed() {
  CloseBtn->Press();
}

void ContentWindow::Dismiss() {
  object->Hide();
  PopupManager::Instance()->RemovePopup(this);
}

void PressTab(const std::vector<Ref<Button>>& tabs, int tab) {
  tabs.at(tab)->Press();
}

}  // namespace kestrune
