/*
 * Sets up the chat window with the ContentUI it is given, and closes it through that same one.
 */
#include "game/social/ChatPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ChatPopup);

void ChatPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ChatPopup::AddMessage(std::string) {
  PENDING();
}

void ChatPopup::Close() {
  contentUI->DeactivateChatPopup();
}

}  // namespace kestrune
