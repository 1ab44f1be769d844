#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The banner that tells that something has opened. It is seen only while no window covers the stage. When one does, the
// banner hides and its time stands still; it comes back unless there was time to read it.
class ContentAlertWindow : public Component {
  CONTENT(ContentAlertWindow);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Text);

  // Banners show one after the other. The action runs when the time of this one is over. The banner is left out when
  // the player has visited `content` before its turn; for a tab of a window, and without a content, it always shows.
  void Init(std::string spriteName, std::string str, Action action, std::string_view content = {});

 private:
  Routine ShowBanner(RoutineHandle before, std::string spriteName, std::string text, Action action,
                     std::string content);
  void Begin(std::string_view spriteName, std::string_view text);
  void Reveal();

  RoutineHandle latest;
};

}  // namespace kestrune
