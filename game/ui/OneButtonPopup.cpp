#include "game/ui/OneButtonPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(OneButtonPopup);

constexpr float SecondsWithoutButton = 2.5f;

void OneButtonPopup::BindUIEventListener() {
  OKBtn->OnClick.Add(this, [this] { object->GetInParents<UIPopupWindow>()->OnBackButtonPressed(); });
}

void OneButtonPopup::ShowPopup(Action ok, std::string_view msg, bool disableBtn) {
  OK = std::move(ok);
  Message->SetText(msg);
  OKBtn->object->SetShown(!disableBtn);
  ++turn;
  if (!disableBtn) return;
  CallLater(SecondsWithoutButton, [this, armed = turn] {
    if (armed == turn) ClickOKAfterTime();
  });
}

void OneButtonPopup::ClickOKAfterTime() {
  OKBtn->Press();
}

void OneButtonPopup::HidePopup() {
  ++turn;
  object->Hide();
}

}  // namespace kestrune
