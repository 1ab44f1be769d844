#include "game/net/requests/GuildData.h"

#include "game/app/Root.h"
#include "game/guild/GuildInfo.h"
#include "game/net/ServerValue.h"
#include "game/state/UserData.h"

namespace kestrune {

Held<GuildData> GuildData::Make(const Json& guild) {
  const auto made = Held<GuildData>::Make();
  made->Name = ServerText(guild["name"]);
  made->id = ServerNumber<int>(guild["id"], 0);
  made->Flag = ServerNumber<int>(guild["flag"], 0);
  made->Emblem = ServerNumber<int>(guild["emblem"], 0);
  made->Notice = ServerText(guild["notice"]);
  made->Exp = ServerNumber<int>(guild["exp"], 0);
  return made;
}

}  // namespace kestrune
