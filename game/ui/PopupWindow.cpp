#include "game/ui/PopupWindow.h"

#include "engine/ui/Button.h"

namespace kestrune {

REGISTER(PopupWindow);

void PopupWindow::BindUIEventListener() {
  if (!std::exchange(bind, true)) CloseBtn->OnClick.Add(this, [this] { object->Hide(); });
}

}  // namespace kestrune
