/*
 * Plants decoy units around the caster, lets them stand for a moment, and then shares out the
 * enemies among those that are left. The routine holds the decoys and their rings throughout,
 * since units can die during either wait. At the end the surviving decoys play their exit, and the
 * rings and the wide view go with the routine.
 */
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavMesh.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/HealthBar.h"
#include "game/data/CharacterId.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/weapons/ScareCrow.h"
#include "game/state/UserData.h"

namespace kestrune {

// Three scarecrows draw the section's enemies onto themselves for 8 s.
class SummonScareCrow : public CardSkill {
  CONTENT(SummonScareCrow);

 public:
  FIELD(Ref<Template>, CharacterObj);
  FIELD(Ref<Template>, AreaFx);
  FIELD(float, AggroDistance);
  FIELD(float, SummonDist, 4);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int Count = 3;
    const CharacterData* row = Root::Instance()->GameData->GetTableDataByID<CharacterData>(CharacterId::Scarecrow);
    // Without the character's data no unit can be set up, so the skill ends before anything is
    // spawned.
    if (!row) co_return Log::Error("There is no character {} to make scarecrows of", CharacterId::Scarecrow);

    // One that is cut down meanwhile goes back to the pool as any unit does.
    std::vector<Borrowed> scarecrows, rings;
    // The first choices lie at 0, 90 and 180 degrees.
    for (int i = 0; i < Count; ++i) scarecrows.emplace_back(Plant(caster, *row, FindGround(caster, 90.0f * i)).object);
    const Finally wideView = HoldFarView();
    co_await Seconds{0.8f};

    std::vector<Ref<ScareCrow>> decoys;
    for (const Borrowed& scarecrow : scarecrows) {
      if (!scarecrow.Get()) continue;
      rings.emplace_back(HangEffect(AreaFx, scarecrow.Get().Get()))->SetLocalScale({0.78f, 0.936f, 0.78f});
      Player& unit = *scarecrow->Get<Player>();
      // The agent was off while the unit was being placed, and is turned on only for decoys that
      // survived the first wait.
      unit.NavMeshAgent->SetEnabled(true);
      unit.NavMeshAgent->Avoids = false;
      decoys.emplace_back(unit.Get<ScareCrow>())->StartAggro(&caster, AggroDistance);
    }
    // Each enemy is given to one random decoy, so the shares can be uneven. If no decoy is left
    // there is nothing to pick from, and the enemies are left alone.
    for (const Ref<Player>& enemy : SectionEnemies())
      if (enemy && !decoys.empty()) decoys[Random::Range(0, int(decoys.size()))]->AddToAggroTargetList(enemy);
    co_await Seconds{8};

    for (Borrowed& scarecrow : scarecrows) {
      if (scarecrow.Get()) Withdraw(*scarecrow->Get<Player>());
      // The exit has already arranged the return to the pool, and a dead decoy returns by itself,
      // so the hold is dropped in both cases.
      scarecrow.Dismiss();
    }
  }

  // Tries the wanted angle first, and then random directions at the same distance until the
  // walkable mesh is within 0.1. After 16 retries the last position is taken without another
  // check.
  Vec3 FindGround(const Player& caster, float degrees) const {
    constexpr int Retries = 16;
    Vec3 position = InsideGates(PositionOf(caster) + AtAngle(degrees) * SummonDist);
    for (int i = 0; i < Retries && !NavMesh::NearestPoint(position, 0.1f); ++i)
      position = InsideGates(PositionOf(caster) + RandomDirection() * SummonDist);
    return position;
  }

  // The order matters: the agent is off before the unit is moved, and the health is written after
  // the character's data and before the bar reads it. A caster with 1000 health and a rate of 0.5
  // makes a decoy with 500.
  Player& Plant(const Player& caster, const CharacterData& row, Vec3 position) const {
    const StageManager* stage = StageManager::Instance();
    Player& unit =
        *PoolManager::Instance()->GetObject<Player>(CharacterObj, stage ? stage->MyTeam.Get() : BattleObject());
    unit.IsEnemy = caster.IsEnemy;
    unit.NavMeshAgent->SetEnabled(false);
    unit.InitPlayerData(row, Root::Instance()->UserData->PlayerLevel);
    unit.object->SetLocalScale(unit.CharacterSize);
    unit.StopAI();
    unit.object->SetWorldPosition(position);
    unit.HP = unit.EntireHP = caster.EntireHP * GetDamageRate(caster);
    if (unit.HealthBar) unit.HealthBar->InitBar(unit);
    PlayOpening(*unit.NormalAnim);
    return unit;
  }

  static void Withdraw(Player& unit) {
    unit.Get<ScareCrow>()->StopAggro();
    // Nothing should cut the unit down while its exit animation plays, as its return is already
    // scheduled.
    unit.Invincible = true;
    ReturnAfter(unit.object, Play(unit, "off"));
  }
};
REGISTER(SummonScareCrow);

}  // namespace kestrune
