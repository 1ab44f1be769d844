#include "game/app/Root.h"
#include "game/rules/OnScreen.h"
#include "game/social/chat/ChatManager.h"

namespace kestrune {

void OnScreen::DisconnectChat() {
  if (const auto chat = Root::Instance()->ChatManager) chat->Disconnect();
}

}  // namespace kestrune
