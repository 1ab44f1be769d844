#include "harness/Sandbox.h"

#include <algorithm>

#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/hud/HUD.h"

namespace kestrune {

namespace {

template <class Row>
const Row& RowOf(int id) {
  const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(id);
  if (!row) throw std::out_of_range("there is no row " + std::to_string(id));
  return *row;
}

Ref<Template> TemplateOf(int characterId) {
  return Root::Instance()->CharacterPrefabLoader->GetPrefab(RowOf<CharacterResourceData>(characterId).PrefabKey);
}

Ref<Player> TakeOwn(Ref<Template> unit) {
  return PoolManager::Instance()->GetObject<Player>(unit, StageManager::Instance()->MyTeam.Get());
}

}  // namespace

Sandbox::Sandbox() {
  const Ref<Object> made = Template::Find("Battle/Sandbox")->Make();
  Stage = made->GetInChildren<StageManager>();
  Section = made->GetInChildren<StageSection>();
  Stage->SelectedMap = made->GetInChildren<MapData>();
  Stage->SelectedMap->CurrentSection = Section;
  // A decided battle has no further outcome, and the endless section is never cleared: deaths end nothing here.
  Stage->Result = StageManager::Outcome::Lost;
  ground = Stage->SelectedMap->object;
  lookout = Object::Make("Lookout", made.Get());
  OpenGate(true);

  const Root& root = *Root::Instance();
  root.HUD->AutoCombat = true;
  root.JoyStickCanvas->Show();
  root.JoyStick->EnableJoyStickImage();
  root.JoyStick->Release();
}

Ref<Player> Sandbox::Join(Ref<Player> unit, int characterId, Vec2 place, int level) {
  unit->IsEnemy = false;
  unit->InitPlayerData(RowOf<CharacterData>(characterId), level);
  unit->object->SetLocalScale(unit->CharacterSize);
  unit->WarpPos(place);
  unit->StartAI();
  std::erase(Stage->myTeamList, unit);
  Stage->myTeamList.push_back(unit);
  return unit;
}

Ref<Player> Sandbox::AddHero(Vec2 place) {
  const Ref<Player> hero = Stage->Hero = TakeOwn(TemplateOf(0));
  hero->IsLocalPlayer = true;
  Join(hero, 0, place, 1);
  Root::Instance()->CamController->SetFollowTarget(hero->object);
  return hero;
}

Ref<Player> Sandbox::AddFollower(int followerIdx, int coworkerId) {
  const CoworkerData& coworker = RowOf<CoworkerData>(coworkerId);
  const Ref<Player> follower = TakeOwn(TemplateOf(coworker.CharacterKey));
  follower->IsLocalFollower = true;
  follower->SetFollowTarget(Stage->Hero);
  follower->SetFollowerIdx(followerIdx);
  follower->SetCoworkerId(coworkerId);
  follower->FollowerBuffCoolDown = coworker.BuffCoolDown + 2 * float(followerIdx);
  return Join(follower, coworker.CharacterKey, follower->GetFollowerPos(), 1);
}

Ref<Player> Sandbox::AddDragon(int dragonIdx) {
  const TransformationDataContainer& kind = Root::Instance()->TransformationData->DataList.at(dragonIdx);
  const Ref<Player> dragon = TakeOwn(kind.PlayerPrefab);
  dragon->IsLocalDragon = dragon->IsFollower = true;
  dragon->SetFollowTarget(Stage->Hero);
  return Join(dragon, kind.CharacterKey, dragon->GetFollowerPos(), 1);
}

Ref<Player> Sandbox::AddAlly(int characterId, Vec2 place, int level) {
  const Ref<Player> ally = TakeOwn(TemplateOf(characterId));
  ally->SetFollowTarget(Stage->Hero);
  return Join(ally, characterId, place, level);
}

Ref<Player> Sandbox::AddEnemy(int characterId, Vec2 place, int level) {
  const Ref<Player> enemy = Section->SpawnOneEnemy(TemplateOf(characterId), characterId, place);
  std::erase(Stage->myTeamList, enemy);
  enemy->StopAllRoutines();
  enemy->Invincible = false;
  enemy->UpdatePlayerData(level);
  enemy->IsBoss = enemy->PlType == PlayerType::Boss;
  if (enemy->IsBoss)
    for (std::vector<Ref<Player>>* bosses : {&Stage->Boss, &Section->Boss})
      if (!std::ranges::count(*bosses, enemy)) bosses->push_back(enemy);
  return enemy;
}

void Sandbox::OpenGate(bool open) {
  SectionGate& gate = *ground->GetInChildren<SectionGate>();
  if (open)
    gate.OpenSectionGate();
  else
    gate.CloseSectionGate();
}

void Sandbox::Steer(Vec2 direction) {
  VirtualJoyStick& stick = *Root::Instance()->JoyStick;
  stick.Release();
  if (direction == Vec2()) return;
  const Vec2 finger = Vec2(stick.object->WorldPosition()) + Vec2(0, -3);
  stick.Press(finger);
  stick.Drag(finger + direction);
}

void Sandbox::Watch(Vec2 place, float size) {
  lookout->SetWorldPosition(place);
  CamController& camera = *Root::Instance()->CamController;
  camera.SetFollowTarget(lookout);
  camera.SetOrthoSize(size);
}

}  // namespace kestrune
