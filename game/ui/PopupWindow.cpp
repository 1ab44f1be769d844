#include "game/ui/PopupWindow.h"

#include "engine/ui/Button.h"

namespace kestrune {

REGISTER(PopupWindow);

void PopupWindow::AddListeners() {
  CloseBtn->OnClick.Add(this, [this] { object->Hide(); });
}

}  // namespace kestrune
