#include "game/town/village/NPC.h"

#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/state/UserData.h"

namespace kestrune {

bool IsBuildingLocked(NPC building) {
  constexpr int DragonsForATrip = 3;
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const RemoteData& remote = *root.RemoteData;
  const auto lacksGuild = [&] { return root.GuildInfo->MyGuildData->id == 0; };
  const auto applies = [&](bool lock) { return lock && (remote.IsTestVersion() || remote.ApplyContentLockInLive); };
  switch (building) {
    case NPC::Lumbery: return user.Tutorial < Tutorial::Lumbery;
    case NPC::Temple: return user.Tutorial < Tutorial::Temple;
    case NPC::Farm: return user.Tutorial < Tutorial::Farm;
    case NPC::Lab: return user.Tutorial < Tutorial::Lab;
    case NPC::Guild: return user.Tutorial < Tutorial::Guild;
    case NPC::DragonTrip: return root.GetUnlockedDragonCount() < DragonsForATrip;
    case NPC::Fishing: return user.PlayerLevel < ContentOpenLevel::Fishing;
    case NPC::Restaurant: return user.PlayerLevel < ContentOpenLevel::Cook;
    case NPC::Shop:
    case NPC::GuildRank: return false;
    case NPC::GuildShop:
    case NPC::GuildOffice:
    case NPC::GuildDonate: return lacksGuild();
    case NPC::GuildDungeon: return lacksGuild() || applies(remote.GuildDungeonLock);
    case NPC::GuildBoss: return lacksGuild() || applies(remote.GuildBossLock);
  }
  return true;
}

}  // namespace kestrune
