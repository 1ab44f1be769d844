#include "game/guild/MyGuildInfo.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(MyGuildInfo);

void MyGuildInfo::SetMemberCount(int) {
  PENDING();
}

}  // namespace kestrune
