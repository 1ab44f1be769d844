#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

// The chat window.
class ChatPopup : public Component {
  CONTENT(ChatPopup);

 public:
  // Takes every message as the server sent it.
  void AddMessage(std::string text);
};

}  // namespace kestrune
