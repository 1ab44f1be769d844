#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"

namespace kestrune {

// An invincible boss drops in on the caster's side, fights for 28 s and dissolves.
class SummonStageBoss : public Skill {
  CONTENT(SummonStageBoss);

 public:
  FIELD(Ref<Template>, Boss);
  OPTIONAL_FIELD(Ref<Template>, SummonEffect);
  FIELD(int, CharacterKey);

  void Execute(Player& caster) const override {
    if (caster.ActionState == ActionState::Skill) ReturnToIdle(caster, false);
    const Root& root = *Root::Instance();
    const CharacterData* row = root.GameData->GetTableDataByID<CharacterData>(CharacterKey);
    if (!row) return Log::Error("There is no character {} to summon", CharacterKey);
    const StageManager& stage = *StageManager::Instance();
    Player& ally = *Boss->Make<Player>((caster.IsEnemy ? stage.EnemyTeam : stage.MyTeam).Get());
    ally.IsEnemy = caster.IsEnemy;
    ally.PlayerSection = caster.PlayerSection;
    ally.InitPlayerData(*row, root.UserData->PlayerLevel);
    ally.Invincible = true;
    ally.object->SetLocalScale(ally.CharacterSize);
    ally.StartRoutine(Visit(ally, PositionOf(caster) + RandomDirection() * 1.5f));
  }

 private:
  // This routine runs on the ally, who therefore leaves in time whatever becomes of the caster.
  Routine Visit(Player& ally, Vec3 landing) const {
    Finally asleep = HoldAI(ally), inAir = HoldAgent(ally);
    ally.object->SetWorldPosition(landing + Vec3(0, 200));
    co_await DropOnto(ally, landing, 1);
    inAir.Release();
    ShakeCamera(1, 0.3f);
    if (SummonEffect) ShowEffect(SummonEffect, landing, ally.CharacterSize);
    co_await Seconds{1};

    asleep.Release();
    co_await Seconds{28};

    Play(ally, "idle", true);
    ally.StopAI();
    ally.StopNavMesh();
    ally.GetOrAdd<DissolveController>()->Dissappear();
    co_await Seconds{1.2f};
    ally.object->Destroy();
  }
};
REGISTER(SummonStageBoss);

}  // namespace kestrune
