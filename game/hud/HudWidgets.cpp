#include "game/hud/HudWidgets.h"

#include "engine/ui/Rect.h"
#include "engine/ui/WidgetGroup.h"

namespace kestrune {

void SetAnchoredY(Object& widget, float y) {
  Rect& rect = Rect::Of(widget);
  rect.SetAnchoredPosition({rect.AnchoredPosition().x, y});
}

Tween FadeInAndOut(Ref<WidgetGroup> group, Ref<Object> banner, float fadeIn, float hold) {
  return Tween::Sequence()
      .Append(Tween::Fade(group, 1, fadeIn))
      .Wait(hold)
      .Append(Tween::Fade(group, 0, 0.3f))
      .RealTime()
      .OnDone(group.Get(), [banner] { banner->Hide(); });
}

void ShowWarning(Ref<WidgetGroup> line, Tween& running) {
  running.Kill();
  line->Opacity = 0;
  line->object->Show();
  running = FadeInAndOut(line, line->object, 0.5f, 0.8f);
}

}  // namespace kestrune
