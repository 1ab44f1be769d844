#pragma once

namespace kestrune {

class Button;
class Object;
enum class Tutorial : int;

// The way from a tab of the dragon window to the dungeon that yields its currency, and back.
struct DungeonShortcut {
  int dungeon, tab;
  // The step from which it leads there, and the one from which it invites to.
  Tutorial opensAt, litAt;

  void Show(Button& button, Object& dot, int tickets) const;
  void Follow() const;
};

}  // namespace kestrune
