#include "harness/GuildPlay.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/guild/GuildMap.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/town/Village.h"
#include "harness/BootedGame.h"

namespace kestrune {

Routine GuildPlay::Visit() {
  Root::Instance()->LoadVillage(true);
  co_await Until{[] { return BootedGame::IsIn("Village"); }};
  co_await RealSeconds{3};
}

Routine GuildPlay::VisitAsMember(int guild) {
  Root::Instance()->HttpRequest->JoinGuild(
      guild, [](bool, int, int id) { Root::Instance()->GuildInfo->MyGuildData->id = id; });
  co_await Until{[guild] { return Root::Instance()->GuildInfo->MyGuildData->id == guild; }};
  co_await Visit();
}

Routine GuildPlay::Fight() {
  co_await Until{[] {
    const StageManager* stage = StageManager::Instance();
    return BootedGame::IsIn("Stage") && (stage->GuildBossStart || stage->GuildDungeonStart) &&
           Root::Instance()->HUD->StageUI->StageTimerObj->IsShown();
  }};
}

GuildMap& GuildPlay::Map() {
  return *Village::Instance()->GuildMap;
}

}  // namespace kestrune
