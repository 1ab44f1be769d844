#include "game/ui/UIPopupWindow.h"

#include "engine/ui/Button.h"
#include "game/ui/PopupManager.h"
#include "game/ui/TwoButtonPopup.h"

namespace kestrune {

REGISTER(UIPopupWindow);

void UIPopupWindow::ShowOneButtonMsgPop(Action ok, std::string msg, bool disableBtn) {
  if (isFinal) return;
  OneButtonPop->ShowPopup(std::move(ok), msg, disableBtn);
  OneButtonPop->object->Show();
  Restack();
}

void UIPopupWindow::ShowFinalMsgPop(Action ok, std::string msg, bool disableBtn) {
  isFinal = false;
  ShowOneButtonMsgPop(std::move(ok), std::move(msg), disableBtn);
  isFinal = true;
}

void UIPopupWindow::ShowTwoButtonMsgPop(Action ok, Action cancel, std::string msg, std::function<bool()> stands) {
  TwoButtonPop->ShowPopup(std::move(ok), std::move(cancel), msg, std::move(stands));
  TwoButtonPop->object->Show();
  Restack();
}

void UIPopupWindow::OnBackButtonPressed() {
  if (!OneButtonPop->object->IsShown()) return Answer(false);
  Action confirm = OneButtonPop->OK;
  isFinal = false;
  object->Hide();
  OneButtonPop->HidePopup();
  Restack();
  KeepUnanswered();
  confirm.Run();
}

void UIPopupWindow::Answer(bool ok) {
  if (!TwoButtonPop->object->IsShown()) return;
  Action confirm = TwoButtonPop->OK, cancel = TwoButtonPop->Cancel;
  TwoButtonPop->HidePopup();
  Restack();
  if (ok) confirm.Run();
  cancel.Run();
  KeepUnanswered();
}

void UIPopupWindow::Restack() {
  PopupManager& popups = *PopupManager::Instance();
  popups.RemovePopup(this);
  const bool tells = OneButtonPop->object->IsShown();
  if (tells ? OneButtonPop->OKBtn->object->IsShown() : TwoButtonPop->object->IsShown()) popups.PushPopup(this);
}

void UIPopupWindow::KeepUnanswered() {
  if (OneButtonPop->object->IsShown() || TwoButtonPop->object->IsShown()) object->Show();
}

}  // namespace kestrune
