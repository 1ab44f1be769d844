/*
 * Registers the chat component and holds the bodies of its three calls.
 */
#include "game/social/ChatManager.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(ChatManager);

void ChatManager::Connect() {
  PENDING();
}
void ChatManager::Disconnect() {
  PENDING();
}
void ChatManager::DoLoadForbiddenWords() {
  PENDING();
}

}  // namespace kestrune
