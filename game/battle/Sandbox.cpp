#include "game/battle/Sandbox.h"

#include "engine/navigation/NavGate.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/ui/Canvas.h"
#include "game/app/AttackFxLoader.h"
#include "game/app/HeroSkillLoader.h"
#include "game/app/PoolManager.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/SkeletonLoader.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VFXManager.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// Read once: the tables never change.
Held<GameData> Tables() {
  static const int language = 10;
  static const auto tables = [] {
    auto loaded = std::make_shared<GameData>(language);
    const Task<> loading = loaded->LoadAllData(0);
    while (!loading.IsDone()) Tasks::Pump();
    return loaded;
  }();
  return tables;
}

}  // namespace

Sandbox::Sandbox() {
  MakeRoot();
  MakeStage();
}

void Sandbox::MakeRoot() {
  const Ref<Object> object = Object::Make("Root");
  Root& root = *object->Add<Root>();
  root.GameData = Tables();
  root.UserData = Held<UserData>::Make();
  root.SFXManager = object->Add<SFXManager>();
  root.AttackFxLoader = object->Add<AttackFxLoader>();
  root.HeroSkillLoader = object->Add<HeroSkillLoader>();
  root.SkeletonLoader = object->Add<SkeletonLoader>();
  root.HUD = object->Add<HUD>();
  root.HUD->AutoCombat = true;
  // Whoever has no figure of its own yet looks like a hero.
  const int figures = root.GameData->TableDataDic<CharacterResourceData>().size();
  root.SkeletonLoader->SkeletonDataList.assign(figures, SkeletonData::Find("hero"));
  root.JoyStickCanvas = Object::Make("JoyStickCanvas");
  root.JoyStickCanvas->Add<Canvas>();
  root.JoyStick = Template::Find("Battle/JoyStick")->Make(root.JoyStickCanvas.Get())->GetInChildren<VirtualJoyStick>();
  Object::Make("Pool")->Add<PoolManager>();
}

void Sandbox::MakeStage() {
  const Ref<Object> map = Object::Make("Map");
  map->Hide();
  map->Add<NavMesh>()->File = "Training";
  gate = Object::Make("Gate", map.Get());
  gate->Add<NavGate>()->Gate = "Gate";
  gate->Hide();
  map->Show();

  Stage = Object::Make("Stage")->Add<StageManager>();
  Stage->object->Add<VFXManager>();
  Stage->MyTeam = Object::Make("MyTeam");
  Stage->EnemyTeam = Object::Make("EnemyTeam");
  Stage->SelectedMap = map->Add<MapData>();
  Section = map->Add<StageSection>();
  Section->BorderUp = Mark("Up", {26, 12});
  Section->BoderDown = Mark("Down", {26, 0});
  Section->BorderLeft = Mark("Left", {0, 6});
  Section->BorderRight = Mark("Right", {52, 6});
  Section->BorderDistance = 1.5f;
  Section->CenterPos = Mark("Center", {12, 6});
  Section->Destination = Mark("Destination", {22, 6});
  Stage->SelectedMap->StageSection = {Section};
  Stage->SelectedMap->CurrentSection = Section;
}

Ref<Object> Sandbox::Mark(std::string name, Vec2 place) {
  const Ref<Object> mark = Object::Make(std::move(name), Section->object);
  mark->SetLocalPosition(place);
  return mark;
}

Ref<Player> Sandbox::AddHero(Vec2 place) {
  const Ref<Player> hero = PoolManager::Instance()->GetObject<Player>(Template::Find("Unit/Hero"), Stage->MyTeam.Get());
  hero->IsLocalPlayer = true;
  hero->InitPlayerData(*Root::Instance()->GameData->GetTableDataByID<CharacterData>(0), 1);
  hero->object->SetLocalScale(hero->CharacterSize);
  hero->WarpPos(place);
  hero->StartAI();
  Stage->Hero = hero;
  Stage->myTeamList.push_back(hero);
  return hero;
}

Ref<Player> Sandbox::AddFollower(int followerIdx, int coworkerId) {
  const GameData& tables = *Root::Instance()->GameData;
  const int characterId = tables.GetTableDataByID<CoworkerData>(coworkerId)->CharacterKey;
  const Ref<Player> follower =
      PoolManager::Instance()->GetObject<Player>(Template::Find("Unit/Follower"), Stage->MyTeam.Get());
  follower->IsLocalFollower = true;
  follower->SetFollowTarget(Stage->Hero);
  follower->SetFollowerIdx(followerIdx);
  follower->SetCoworkerId(coworkerId);
  follower->InitPlayerData(*tables.GetTableDataByID<CharacterData>(characterId), 1);
  follower->UpdateSkeletonDataAsset(Root::Instance()->SkeletonLoader->GetSkeletonData(follower->RData->SkeletonID));
  follower->WarpPos(follower->GetFollowerPos());
  follower->StartAI();
  Stage->myTeamList.push_back(follower);
  return follower;
}

Ref<Player> Sandbox::AddEnemy(int characterId, Vec2 place, int level) {
  const Ref<Player> enemy = Section->SpawnOneEnemy(Template::Find("Unit/Enemy"), characterId, place);
  if (level > 1) enemy->UpdatePlayerData(level);
  return enemy;
}

void Sandbox::OpenGate(bool open) {
  gate->SetShown(!open);
}

void Sandbox::Steer(Vec2 direction) {
  VirtualJoyStick& stick = *Root::Instance()->JoyStick;
  if (direction == Vec2()) return stick.Release();
  stick.Press({});
  stick.Drag(direction);
}

void Sandbox::Run(float seconds) {
  constexpr float Frame = 1 / 60.0f;
  for (int i = 0; i < int(seconds / Frame + 0.5f); ++i) World::Get().Step(Frame);
}

}  // namespace kestrune
