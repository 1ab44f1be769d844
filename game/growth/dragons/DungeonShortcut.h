#pragma once

#include "engine/scene/Ref.h"

namespace kestrune {

class Button;
enum class Tutorial : int;

// The way from a tab of the dragon window to the dungeon that yields its currency, and back.
struct DungeonShortcut {
  int dungeon, tab;
  // The step from which it leads there, and the one from which it invites to.
  Tutorial opensAt, litAt;

  // Once; the button then follows the dungeon's tickets.
  void Bind(Ref<Button> button, Ref<Object> dot) const;
  void Show(Button& button, Object& dot) const;
  void Follow() const;
};

}  // namespace kestrune
