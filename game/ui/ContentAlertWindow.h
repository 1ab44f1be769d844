#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The banner that tells that something has opened.
class ContentAlertWindow : public Component {
  CONTENT(ContentAlertWindow);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Text);

  // Show the object first, once the banner before is over. The action runs when the time of this one is.
  void Init(std::string spriteName, std::string str, Action action);
  // The present banner, or the last one.
  RoutineHandle Showing() const { return showing; }

 private:
  Routine ShowBanner(std::string spriteName, std::string text, Action action);
  void Reveal();

  RoutineHandle showing;
};

}  // namespace kestrune
