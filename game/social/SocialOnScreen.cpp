#include "game/app/Root.h"
#include "game/rules/OnScreen.h"
#include "game/social/chat/ChatManager.h"

namespace kestrune {

void OnScreen::DisconnectChat() {
  if (const auto chat = Root::Instance()->ChatManager) chat->Disconnect();
}

void OnScreen::ReconnectChat() {
  const auto chat = Root::Instance()->ChatManager;
  if (!chat || !chat->IsConnected()) return;
  chat->Disconnect();
  chat->Connect();
}

}  // namespace kestrune
