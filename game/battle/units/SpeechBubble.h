#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// Keeps a speech bubble readable while its unit turns.
class SpeechBubble : public Component {
  CONTENT(SpeechBubble);

 public:
  void SetTarget(Ref<Player> unit) { target = unit; }
  void SetSize(float newSize) { size = newSize; }

  void OnLateFrame() override;

 private:
  Ref<Player> target;
  float size = 0;
};

// A bubble is as wide as its words, and breaks long ones into lines.
void FillBubble(class Label& label, std::string_view words);
// Moves a bubble's paper away from the left edge of the screen, and from the buttons at the right one, which lie over
// the battle. Its tail stays under it.
void KeepInSight(class Rect& paper, float halfTail = 30);

}  // namespace kestrune
