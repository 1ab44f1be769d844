#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class Player;

// Keeps a speech bubble readable while its unit turns.
class SpeechBubble : public Component {
  CONTENT(SpeechBubble);

 public:
  void SetTarget(Ref<Player> unit) { target = unit; }

  void OnFrame() override;

 private:
  Ref<Player> target;
};

}  // namespace kestrune
