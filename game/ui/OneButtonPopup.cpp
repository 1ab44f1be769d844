#include "game/ui/OneButtonPopup.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(OneButtonPopup);

constexpr float SecondsWithoutButton = 2.5f;
// The message may cover a window that has stopped game time, so real time limits the wait, too.
constexpr float MostRealSecondsWithoutButton = 8;
// The panel grows with its message. Longer ones get smaller letters, so that the buttons stay on the screen.
constexpr float MinMessageHeight = 110, MaxMessageHeight = 800;

void OneButtonPopup::BindUIEventListener() {
  OKBtn->OnClick.Add(this, [this] { object->GetInParents<UIPopupWindow>()->OnBackButtonPressed(); });
}

void OneButtonPopup::ShowPopup(Action ok, std::string_view msg, bool disableBtn) {
  OK = std::move(ok);
  Message->SetText(msg);
  Rect& area = Rect::Of(*Message->object);
  area.SetHeight(std::clamp(std::ceil(Message->PreferredSize(area.Width()).y), MinMessageHeight, MaxMessageHeight));
  OKBtn->object->SetShown(!disableBtn);
  ++turn;
  if (!disableBtn) return;
  const auto answer = [this, armed = turn] {
    if (armed == turn) ClickOKAfterTime();
  };
  CallLater(SecondsWithoutButton, answer);
  CallLaterInRealTime(MostRealSecondsWithoutButton, answer);
}

void OneButtonPopup::ClickOKAfterTime() {
  OKBtn->Press();
}

void OneButtonPopup::HidePopup() {
  ++turn;
  object->Hide();
}

}  // namespace kestrune
