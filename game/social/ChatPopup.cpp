#include "game/social/ChatPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(ChatPopup);

void ChatPopup::AddMessage(std::string) {
  PENDING();
}

}  // namespace kestrune
