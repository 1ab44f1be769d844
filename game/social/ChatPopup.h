#pragma once

#include <string>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The chat window.
class ChatPopup : public ContentWindow {
  CONTENT(ChatPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  // Takes every message as the server sent it.
  void AddMessage(std::string text);

 private:
  void Close() override;
};

}  // namespace kestrune
