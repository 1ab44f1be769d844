#pragma once

#include "engine/tween/Tween.h"

namespace kestrune {

class WidgetGroup;

// What only the main screen and the overlays of battles do to their widgets.

void SetAnchoredY(Object& widget, float y);
// In real time: fades in, stays, fades out in 0.3 s and hides `banner`.
Tween FadeInAndOut(Ref<WidgetGroup> group, Ref<Object> banner, float fadeIn, float hold);
// Shows the short warning line. `running` holds its animation, so that a new warning ends the former one.
void ShowWarning(Ref<WidgetGroup> line, Tween& running);

}  // namespace kestrune
