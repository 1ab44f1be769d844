#pragma once

#include <deque>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The banner that tells that something has opened. Several are shown one after another.
class ContentAlertWindow : public Component {
  CONTENT(ContentAlertWindow);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Text);

  // Show the object first. The action runs when this banner's time is over.
  void Init(std::string spriteName, std::string str, Action action);

 private:
  struct Banner {
    std::string spriteName, text;
    Action action;
  };

  Routine ShowAll();
  Routine ShowBanner(Banner banner);
  void Reveal();

  std::deque<Banner> waiting;
  RoutineHandle showing;
};

}  // namespace kestrune
