#include "harness/Sandbox.h"

#include <algorithm>

#include "game/app/CamController.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/hud/HUD.h"

namespace kestrune {

namespace {

Ref<Template> TemplateOf(int characterId) {
  return Root::Instance()->CharacterPrefabLoader->GetPrefab(RequiredRow<CharacterResourceData>(characterId).PrefabKey);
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

Ref<Player> Sandbox::AddHero(Vec2 place) {
  const Ref<Player> hero = Stage->AddHero(place, 1);
  Root::Instance()->CamController->SetFollowTarget(hero->object);
  return hero;
}

Ref<Player> Sandbox::AddFollower(int followerIdx, int coworkerId) {
  return Stage->AddFollower(coworkerId, followerIdx, 1, followerIdx);
}

Ref<Player> Sandbox::AddDragon(int dragonIdx) {
  return Stage->AddDragon(dragonIdx, 1);
}

Ref<Player> Sandbox::AddAlly(int characterId, Vec2 place, int level) {
  const Ref<Player> ally = PoolManager::Instance()->GetObject<Player>(TemplateOf(characterId), Stage->MyTeam.Get());
  ally->SetFollowTarget(Stage->Hero);
  ally->WarpPos(place);
  return Stage->Enlist(ally, characterId, level);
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
