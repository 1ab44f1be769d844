#pragma once

#include "engine/scene/Ref.h"

namespace kestrune {

class Button;
enum class Tutorial : int;

// The way from a tab of the dragon window to the dungeon that yields its currency, and back.
struct DungeonShortcut {
  int dungeon, tab;
  // The tutorial step from which the button works, and the one from which it is lit while there are tickets.
  Tutorial opensAt, litAt;

  // To be called once; from then on the button follows the dungeon's tickets.
  void Bind(Ref<Button> button, Ref<Object> dot) const;
  void Show(Button& button, Object& dot) const;
  void Follow() const;
};

}  // namespace kestrune
