#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

// Types a message into the label of its object, character by character.
class TutorialText : public Component {
  CONTENT(TutorialText);

 public:
  // Seconds of game time between two characters.
  FIELD(float, TypingInterval, 0.1f);

  void SetColor(Color color);
  // From the character `richTextIdx` on the message is yellow; -1 leaves it plain.
  void SetText(std::string message, int richTextIdx);

 private:
  Routine TypeRoutine(std::string message, int richTextIdx);
};

}  // namespace kestrune
