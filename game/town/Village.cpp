#include "game/town/Village.h"

#include "engine/scene/World.h"
#include "game/app/CamController.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/guild/GuildMap.h"
#include "game/net/requests/GuildInfo.h"

namespace kestrune {

REGISTER(Village);

Village* Village::Instance() {
  return World::Get().Find<Village>(true).Get();
}

void Village::ActivateTown() {
  PENDING();
  GuildMap->object->Hide();
  TownMap->Show();
  Root::Instance()->CamController->SetFollowTarget(TownMap);
}

void Village::ActivateGuild() {
  PENDING();
  Root& root = *Root::Instance();
  TownMap->Hide();
  GuildMap->object->Show();
  root.CamController->SetFollowTarget(GuildMap->object);
  ActivateNoguildDot(root.GuildInfo->MyGuildData->id == 0);
}

void Village::ActivateNoguildDot(bool show) {
  PENDING();
  NoguildDot->SetShown(show);
}

}  // namespace kestrune
