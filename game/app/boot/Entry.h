#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The first scene: so small that it is there at once. It makes the analytics service and leads on to "Screen".
class Entry : public Component {
  CONTENT(Entry);

 public:
  FIELD(Ref<class Template>, TD);

  // Starts the game in the present world.
  static void Open();

  void OnStart() override { StartRoutine(LoadScreen()); }

 private:
  Routine LoadScreen();
};

}  // namespace kestrune
