#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The chat connection.
class ChatManager : public Component {
  CONTENT(ChatManager);

 public:
  Ref<class ChatPopup> ChatPopup;

  void Connect();
  void Disconnect();
  // Loads the chat's word filter in the background.
  void DoLoadForbiddenWords();
};

}  // namespace kestrune
