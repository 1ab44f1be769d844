#include "game/ui/UIPopupWindow.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(UIPopupWindow);

void UIPopupWindow::ShowOneButtonMsgPop(Action ok, std::string, bool) {
  PENDING();
  ok.Run();
}
void UIPopupWindow::ShowTwoButtonMsgPop(Action ok, Action, std::string) {
  PENDING();
  ok.Run();
}

}  // namespace kestrune
