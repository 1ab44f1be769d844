#pragma once

#include "game/app/Root.h"
#include "game/net/RemoteData.h"

namespace kestrune {

// The server keeps that content shut: IsLockedByServer(&RemoteData::DungeonLock). Its locks hold in test versions, and
// in live ones only when it says so.
inline bool IsLockedByServer(bool RemoteData::* lock) {
  const RemoteData& remote = *Root::Instance()->RemoteData;
  return remote.*lock && (remote.IsTestVersion() || remote.ApplyContentLockInLive);
}

}  // namespace kestrune
