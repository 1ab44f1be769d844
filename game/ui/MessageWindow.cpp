#include "game/ui/MessageWindow.h"

#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

REGISTER(MessageWindow);

constexpr float FirstOpacity = 0.4f, HoldSeconds = 1.1f, FadeOutSeconds = 0.3f;

void MessageWindow::Activate(std::string_view str, float pos, bool activateWarning, float fadeTime) {
  Rect::Of(*MessageBG->object).SetAnchoredPosition({0, pos});
  MessageBG->Opacity = FirstOpacity;
  Warning->SetShown(activateWarning);
  Text->SetText(str);
  sec.Kill();
  sec = Tween::Sequence()
            .RealTime()
            .Append(Tween::Fade(MessageBG, 1, fadeTime))
            .Wait(HoldSeconds)
            .Append(Tween::Fade(MessageBG, 0, FadeOutSeconds))
            .OnDone(this, [this] {
              if (!PushBG->object->IsShown()) object->Hide();
            });
}

}  // namespace kestrune
