#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The banner that tells that something has opened. It comes once and lies on the stage, where the buttons are: whatever
// covers that covers the banner too, and its time stands still until it could be read.
class ContentAlertWindow : public Component {
  CONTENT(ContentAlertWindow);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Text);

  // One comes after the other. The action runs when the time of this one is over. Nobody is told of a content that he
  // has visited since; without one, everybody is.
  void Init(std::string spriteName, std::string str, Action action, std::string_view content = {});

 private:
  Routine ShowBanner(RoutineHandle before, std::string spriteName, std::string text, Action action,
                     std::string content);
  void Begin(std::string_view spriteName, std::string_view text);
  void Reveal();

  RoutineHandle latest;
};

}  // namespace kestrune
