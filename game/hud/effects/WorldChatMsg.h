#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace kestrune {

// The banner for announcements to all players.
class WorldChatMsg : public Component {
  CONTENT(WorldChatMsg);

 public:
  FIELD(Ref<class Label>, Text);
  FIELD(Ref<class WidgetGroup>, Message);
  FIELD(Ref<class Skeleton>, Bg);

  void Activate(std::string_view str, float pos, float fadeTime);

 private:
  Tween sec;
};

}  // namespace kestrune
