#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavGate.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/kit/Warnings.h"
#include "game/skills/objects/Bombs.h"
#include "game/ui/ContentUI.h"

// What happens in a section beside its waves.

namespace kestrune {

using namespace CurrentBattle;

namespace {

constexpr int ThiefText = 100011, FirstFarewellText = 102016;
constexpr float WarningSeconds = 1.333f;

// Five points on each ring, from the inside out.
void AddRings(std::vector<Vec3>& points, Vec3 center, int rings) {
  for (int ring = 1; ring <= rings; ++ring)
    for (int i = 1; i <= 5; ++i) points.push_back(center + AtAngle(float((64 + 8 * ring) * i)) * (6.5f * float(ring)));
}

void WarnAt(Ref<Template> area, const std::vector<Vec3>& points) {
  for (const Vec3 point : points) WarnCircle(area, point, 0.6f);
}

Routine TowerBombRoutine(Ref<StageSection> section) {
  std::vector<Vec3> points;
  AddRings(points, StageManager::Instance()->CurrentSection()->CenterPos->WorldPosition(), 2);
  WarnAt(section->BombAreaObject, points);
  co_await Seconds{WarningSeconds};
  PlaySound("golem_missile");
  for (const Vec3 point : points) {
    ShowEffect(section->BombPrefab, point + Vec3(0, 10))->Get<InfinityTowerBomb>()->StartMove(point);
    co_await Seconds{0.1f};
  }
}

Routine EarthQuakeRoutine(Ref<StageSection> section, Ref<Player> boss) {
  constexpr int Passes = 2, Stones = 10;
  const std::uint32_t life = boss->SpawnNumber;
  const auto isGone = [&] { return !boss || boss->SpawnNumber != life || boss->IsDead(); };
  for (int pass = 0; pass < Passes && !isGone(); ++pass) {
    std::vector<Vec3> points{PositionOf(*boss)};
    AddRings(points, PositionOf(*boss), 3);
    WarnAt(section->AreaObject, points);
    co_await Seconds{WarningSeconds};
    if (isGone()) co_return;

    PlaySound("golem_missile");
    for (int i = 0; i < Stones && boss; ++i) {
      ShowEffect(section->StoneFxPrefab, points[i]);
      for (Player& victim : VictimsInCircle(*boss, points[i], 2, Skip::Unhurtable | Skip::Dragons))
        Hit(victim, victim.EntireHP * 0.08, boss);
      co_await Seconds{0.06f};
    }
    co_await Seconds{2.2f};
  }
}

void BlastEnemies(Vec3 center) {
  Root::Instance()->CamController->ShakeCamera(3, 0.5f);
  for (Player& victim : VictimsInCircle(*StageManager::Instance()->Hero, center, 6, Skip::Unhurtable | Skip::Dragons)) {
    victim.AddDamage(victim.EntireHP * 0.3, 0, {}, false, false);
    PushAway(victim, center, 0.2f, 7);
  }
}

// Before the last fight of a guild dungeon everybody leaves whom the player does not steer.
Routine DismissGuildMembers(Ref<StageManager> stage) {
  constexpr float FarewellSeconds = 1.2f;
  std::vector<Ref<Player>> leaving;
  std::ranges::copy_if(stage->myTeamList, std::back_inserter(leaving),
                       [](const Ref<Player>& unit) { return unit && !unit->IsJoystickControlCharacter(); });
  for (const Ref<Player>& unit : leaving) {
    unit->Invincible = true;
    unit->StopAI();
    if (unit->IsHero) unit->AddSpeech(LocalizedText(FirstFarewellText + Random::Between(0, 1)), FarewellSeconds, false);
  }
  co_await Seconds{FarewellSeconds};
  for (const Ref<Player>& unit : leaving) {
    if (!unit) continue;
    std::erase(stage->myTeamList, unit);
    ShowPuff(PositionOf(*unit), 1);
    unit->Retire();
  }
}

Routine ZoomInBarricadeRoutine(Ref<StageSection> section, int step) {
  constexpr int SiegeDungeon = 2;
  const Ref<StageManager> stage = StageManager::Instance();
  const GuildDungeonBarricade& barricade = section->GuildDungeonBarricades.at(step);
  const bool isLast = step + 1 == section->TotalGuildDungeonStep;
  if (isLast && Root::Instance()->GuildDungeonIdx == SiegeDungeon) {
    ShowPuff(section->SiegeDragonPos->WorldPosition(), 2);
    stage->Boss.at(0)->WarpPos(section->SiegeDragonPos->WorldPosition());
  }
  {
    CutIn cutIn;
    cutIn.BorrowCamera(barricade.CamFocusPoint);
    cutIn.Freeze();
    co_await RealSeconds{0.8f};
    for (const Ref<Skeleton>& wall : barricade.BarricadeAnims) {
      cutIn.KeepMoving(wall);
      wall->Clear();
      wall->ToRest();
      wall->Set("dead").OnComplete(wall.Get(), [wall] { wall->Get<NavGate>()->SetEnabled(false); });
      wall->Queue("dead_idle", true);
    }
    co_await RealSeconds{2.2f};
    co_await cutIn.ZoomOutAndResume();
    co_await Seconds{0.6f};
  }
  if (isLast) co_await DismissGuildMembers(stage);
}

}  // namespace

// --- Endless spawning

Vec3 StageSection::GetRandomSpawnPos(Ref<Player> target, float dist) const {
  if (target && !target->IsDead()) return PositionOf(*target) + RandomDirection() * dist;
  const float left = BorderLeft->WorldPosition().x, right = BorderRight->WorldPosition().x;
  const float bottom = BoderDown->WorldPosition().y, top = BorderUp->WorldPosition().y;
  const int side = Random::Range(0, 4);
  if (side < 2) return {side == 0 ? left : right, Random::Between(bottom, top)};
  return {Random::Between(left, right), side == 2 ? top : bottom};
}

void StageSection::SpawnInfinite() {
  if (!std::exchange(spawnsInfinitely, true)) StartRoutine(SpawnInfiniteRoutine());
}

Routine StageSection::SpawnInfiniteRoutine() {
  constexpr std::size_t MostEnemies = 25;
  constexpr int MostDrummers = 4;
  const Camera& camera = *Root::Instance()->MainCam;
  const float offScreen = Distance(camera.ViewportToWorld({0.5f, 0.5f}), camera.ViewportToWorld({0, 1}));
  const std::vector<SpawnData>& kinds = Spawners.at(0)->InfinitSpawnData;
  const auto isRunning = [] { return Overlay().StageTimerObj->IsShown(); };
  const auto spawn = [&](Ref<Template> unit, int cid) {
    const Ref<Player> hero = StageManager::Instance()->Hero;
    SpawnOneEnemy(unit, cid, GetRandomSpawnPos(hero, offScreen))->Target = hero;
  };
  const auto isDrummer = [](const Ref<Player>& unit) { return unit && unit->CData->ID == CharacterId::Drummer; };

  while (isRunning()) {
    if (onAncientDragon || EnemyList.size() >= MostEnemies) {
      co_await NextFrame{};
      continue;
    }
    spawn(kinds.at(0).EnemyPrefab, kinds.at(0).EnemyCID);
    co_await Seconds{0.2f};
    if (!isRunning()) break;
    if (Random::Between(1, 99) <= 9) spawn(kinds.at(1).EnemyPrefab, kinds.at(1).EnemyCID);
    if (std::ranges::count_if(EnemyList, isDrummer) <= MostDrummers && Random::Between(1, 999) <= 49)
      spawn(kinds.at(0).EnemyPrefab, kinds.at(2).EnemyCID);
  }
}

// --- The ancient dragon

void StageSection::DoAncientDragonRoutine() {
  StartRoutine(AncientDragonRoutine());
}

Routine StageSection::AncientDragonRoutine() {
  float dragonCoolDown = AncientDragonCoolDown;
  while (Overlay().AncientDragonGaugeObj->IsShown() && !Overlay().Clear->object->IsShown()) {
    dragonCoolDown -= Time::Delta();
    Overlay().UpdateAncientDragonGAuge((AncientDragonCoolDown - dragonCoolDown) / AncientDragonCoolDown);
    if (dragonCoolDown <= 0) {
      StartRoutine(SummonAncientDragon());
      dragonCoolDown = AncientDragonCoolDown;
    }
    co_await NextFrame{};
  }
}

Routine StageSection::SummonAncientDragon() {
  const Ref<Player> hero = StageManager::Instance()->Hero;
  if (!hero || hero->IsDead()) co_return;
  onAncientDragon = true;
  const Vec3 center = PositionOf(*hero);
  const Ref<Object> area = ShowEffect(AreaFx, center, 2.2f);
  co_await Seconds{1.3f};

  PoolManager::Instance()->Restore(area);
  PlaySound("SummonSkill1");
  CutIn props;
  const auto play = [&](Ref<Template> kind) {
    return PlaceEffect(props.Own(kind->Make(BattleObject())), center, 2.5f)->GetInChildren<Skeleton>()->Set("attack");
  };
  play(SkeletonObj).OnEvent(this, [center] { BlastEnemies(center); });
  play(SkeletonEffectObj);
  co_await Seconds{3.7f};
  onAncientDragon = false;
}

// --- Others

void StageSection::SpawnThief() {
  Root& root = *Root::Instance();
  StageManager& stage = *StageManager::Instance();
  if (stage.IsDungeon || !Boss.empty()) return;
  const Ref<Object> point = stage.CurrentSection()->ThiefSpawnPoint;
  if (!point) return Log::Error("Spawn Point is null");
  if (root.StageClearCount < 1) return;

  root.StageClearCount = 0;
  if (!root.HUD->ContentUI->object->IsShown()) root.HUD->ActivateMessage(Localized(ThiefText), -150, true, 0.5f);
  stage.SpawnOneEnemy(stage.EnemyPrefab, CharacterId::Thief, point->WorldPosition())->Target = stage.Hero;
}

void StageSection::DoDropTowerBomb() {
  StartRoutine(TowerBombRoutine(this));
}

void StageSection::DoEarthQuake(Ref<Player> boss) {
  // The boss may be met outside its own section. A section without stones then uses those of the battle.
  const StageManager& stage = *StageManager::Instance();
  if (!StoneFxPrefab) StoneFxPrefab = stage.StoneFxPrefab;
  if (!AreaObject) AreaObject = stage.AreaObject;
  StartRoutine(EarthQuakeRoutine(this, boss));
}

void StageSection::ZoomInToBarricade() {
  StartRoutine(ZoomInBarricadeRoutine(this, StageManager::Instance()->GuildDungeonStep));
}

}  // namespace kestrune
