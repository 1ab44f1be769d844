#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace kestrune {

// The toast: one line that fades in and out by itself. A new one takes the place of the old.
class MessageWindow : public Component {
  CONTENT(MessageWindow);

 public:
  // A second banner, for push notices; the window stays while it is shown.
  FIELD(Ref<class WidgetGroup>, PushBG);
  FIELD(Ref<class WidgetGroup>, MessageBG);
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<Object>, Warning);

  void Activate(std::string_view str, float pos, bool activateWarning, float fadeTime);

 private:
  Tween sec;
};

}  // namespace kestrune
