/*
 * Switches the scene between the town map and the guild map. Either way one map is hidden and the
 * other shown, the avatar is spawned on it, then warped to a starting point, and only then is the
 * map initialized. The starting point depends on the tutorial, on a pending departure to the
 * stage, or on guild membership.
 */
#include "game/town/Village.h"

#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/guild/GuildMap.h"
#include "game/net/requests/GuildInfo.h"
#include "game/state/UserData.h"
#include "game/town/VillagePlayer.h"
#include "game/town/village/TownMap.h"
#include "game/town/village/TownTutorial.h"

namespace kestrune {

REGISTER(Village);

Village* Village::Instance() {
  return World::Get().Find<Village>(true).Get();
}

void Village::ActivateTown() {
  Root& root = *Root::Instance();
  GuildMap->object->Hide();
  TownMap->object->Show();
  SpawnTownPlayer(*TownMap->object, 0.85f);
  // A tutorial step with its own building wins over a pending departure, so the walk to the exit
  // doesn't start then.
  Ref<Object> start = TutorialSpawnPoint();
  if (!start && root.MoveStageFromVillage) {
    start = TownMap->EntrancePlayerSpawnPos;
    // The walk begins with a wait of 1.5 s, so the warp below takes place before its first step.
    player->MoveToExit(TownMap->ExitPlayerSpawnPos->WorldPosition());
  }
  player->WarpPos((start ? start : TownPlayerSpawnPoint)->WorldPosition());
  TownMap->Initialize();
  root.JoyStick->DisableJoyStickImage();
  if (root.IsOnTutorial) StartRoutine(TownTutorial(TownMap));
}

Ref<Object> Village::TutorialSpawnPoint() const {
  const Root& root = *Root::Instance();
  if (!root.IsOnTutorial) return {};
  switch (root.UserData->Tutorial) {
    case Tutorial::Lumbery: return TownMap->LumberyPlayerSpawnPos;
    case Tutorial::Lab: return TownMap->LabPlayerSpawnPos;
    case Tutorial::Farm: return TownMap->FarmPlayerSpawnPos;
    case Tutorial::Temple: return TownMap->TemplePlayerSpawnPos;
    case Tutorial::DragonTrip: return TownMap->DragonTripPlayerSpawnPos;
    default: return {};
  }
}

void Village::ActivateGuild() {
  TownMap->object->Hide();
  GuildMap->object->Show();
  SpawnTownPlayer(*GuildMap->object, 1);
  // A guild id of 0 stands for having no guild.
  const bool hasGuild = Root::Instance()->GuildInfo->MyGuildData->id != 0;
  player->WarpPos((hasGuild ? GuildPlayerSpawnPoint : NoguildSpawnPoint)->WorldPosition());
  ActivateNoguildDot(!hasGuild);
  GuildMap->Initialize();
}

void Village::SpawnTownPlayer(Object& map, float size) {
  player = PoolManager::Instance()->GetObject<VillagePlayer>(TownPlayer, &map);
  // Walk rewrites the scale from CharacterSize when he turns, so both values must agree, or he
  // would change size at his first step.
  player->CharacterSize = size;
  player->object->SetLocalScale(size);
  CamController& camera = *Root::Instance()->CamController;
  camera.SetFollowTarget(Ref<Object>(player->object));
  camera.SetDeadZone(0, 0);
  camera.SetConfiner(map.Get<Collider>());
}

void Village::ActivateNoguildDot(bool show) {
  NoguildAnim->SetShown(show);
  NoguildDot->SetShown(show);
}

}  // namespace kestrune
