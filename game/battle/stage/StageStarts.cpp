#include "engine/scene/Template.h"
#include "game/app/CamController.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/StageData.h"
#include "game/state/UserData.h"

// The starts of the battle modes.

namespace kestrune {

namespace {

// Until a mode has its own start, the hero walks about on the map of his stage.
void Stroll(StageManager& stage) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const auto* row = root.GameData->GetTableDataByID<StageData>(user.CurrentStage);
  const int mapIdx = user.IsRotatingStage ? user.RotateStage : row ? row->MapIdx : 0;
  MapData& map =
      *(stage.SelectedMap = Template::Find("Map/Map" + std::to_string(mapIdx + 1))->Make<MapData>(stage.object));
  map.object->Show();
  map.CurrentSection = map.StageSection.at(0);

  const Ref<Player> hero = PoolManager::Instance()->GetObject<Player>(Template::Find("Unit/Hero"), stage.MyTeam.Get());
  stage.Hero = hero;
  stage.myTeamList = {hero};
  hero->IsLocalPlayer = true;
  hero->InitPlayerData(*root.GameData->GetTableDataByID<CharacterData>(0), user.PlayerLevel);
  hero->object->SetLocalScale(hero->CharacterSize);
  hero->WarpPos(map.CurrentSection->PlayerSpawnPoint->WorldPosition());
  hero->StartAI();

  root.CamController->SetConfiner(map.MapCollider);
  root.CamController->SetFollowTarget(hero);
  root.JoyStickCanvas->Show();
  root.JoyStick->EnableJoyStickImage();
}

}  // namespace

void StageManager::StartStage(bool isDungeon) {
  PENDING();
  IsDungeon = isDungeon;
  IsPVP = IsGuildDungeon = IsGuildBoss = IsTower = false;
  Stroll(*this);
}

void StageManager::StartTower(int floor) {
  PENDING();
  IsTower = true;
  TowerFloor = floor;
  Stroll(*this);
}

void StageManager::StartGuildBoss() {
  PENDING();
  IsGuildBoss = true;
  Stroll(*this);
}

void StageManager::StartGuildDungeon() {
  PENDING();
  IsGuildDungeon = true;
  Stroll(*this);
}

void StageManager::StartPVPStage() {
  PENDING();
  IsPVP = true;
  Stroll(*this);
}

}  // namespace kestrune
