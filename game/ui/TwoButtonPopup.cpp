#include "game/ui/TwoButtonPopup.h"

#include "engine/ui/Button.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(TwoButtonPopup);

void TwoButtonPopup::BindUIEventListener() {
  const Ref<UIPopupWindow> window = object->GetInParents<UIPopupWindow>();
  OKBtn->OnClick.Add(this, [window] { window->Answer(true); });
  CancelBtn->OnClick.Add(this, [window] { window->Answer(false); });
}

void TwoButtonPopup::ShowPopup(Action ok, Action cancel, std::string_view msg, std::function<bool()> stands) {
  OneButtonPopup::ShowPopup(std::move(ok), msg, false);
  Cancel = std::move(cancel);
  this->stands = std::move(stands);
}

void TwoButtonPopup::OnFrame() {
  if (stands && !stands()) object->GetInParents<UIPopupWindow>()->Answer(false);
}

}  // namespace kestrune
