/*
 * Answers whether a building is closed to the player, judged by the tutorial step, the count of
 * unlocked dragons, the player level, guild membership or a remote lock. The state is read afresh
 * at each call and nothing is kept, so a caller that stores the answer must ask again after a
 * change.
 */
#include "game/town/village/NPC.h"

#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/guild/Membership.h"
#include "game/net/ContentLocks.h"
#include "game/rules/TownTasks.h"
#include "game/state/UserData.h"

namespace kestrune {

bool IsBuildingLocked(NPC building) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  switch (building) {
    case NPC::Lumbery: return user.Tutorial < Tutorial::Lumbery;
    case NPC::Temple: return user.Tutorial < Tutorial::Temple;
    case NPC::Farm: return user.Tutorial < Tutorial::Farm;
    case NPC::Lab: return user.Tutorial < Tutorial::Lab;
    case NPC::Guild: return user.Tutorial < Tutorial::Guild;
    case NPC::DragonTrip: return root.GetUnlockedDragonCount() < TownTasks::DragonsForTrips;
    case NPC::Fishing: return user.PlayerLevel < ContentOpenLevel::Fishing;
    case NPC::Restaurant: return user.PlayerLevel < ContentOpenLevel::Cook;
    case NPC::Shop:
    case NPC::GuildOffice:
    case NPC::GuildRank: return false;
    case NPC::GuildShop:
    case NPC::GuildDonate: return !Membership::HasGuild();
    // The guild is tested first, so the remote lock is looked up only for a member.
    case NPC::GuildDungeon: return !Membership::HasGuild() || IsLockedByServer(&RemoteData::GuildDungeonLock);
    case NPC::GuildBoss: return !Membership::HasGuild() || IsLockedByServer(&RemoteData::GuildBossLock);
  }
  // Reached only by a value without a case above, which counts as locked.
  return true;
}

}  // namespace kestrune
