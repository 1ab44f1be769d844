#include "game/net/requests/GuildInfo.h"

#include "engine/base/Log.h"
#include "game/net/ServerErrorCode.h"

namespace kestrune {

const GuildData* GuildInfo::TakeReply(int result, Held<GuildData> guild) {
  if (result == 0) {
    MyGuildData = guild;
    return guild.Get();
  }
  Log::Info("The guild was not loaded: {}", result);
  if (result == ServerErrorCode::NOT_IN_GUILD) {
    MyGuildData->id = 0;
    MyGuildData->ExpelledFromGuild = true;
  }
  return nullptr;
}

}  // namespace kestrune
