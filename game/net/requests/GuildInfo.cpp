#include "game/net/requests/GuildInfo.h"

#include "engine/base/Log.h"

namespace kestrune {

const GuildData* GuildInfo::TakeReply(int result, Held<GuildData> guild) {
  constexpr int Expelled = -202;
  if (result == 0) {
    MyGuildData = guild;
    return guild.Get();
  }
  Log::Info("The guild was not loaded: {}", result);
  if (result == Expelled) {
    MyGuildData->id = 0;
    MyGuildData->ExpelledFromGuild = true;
  }
  return nullptr;
}

}  // namespace kestrune
