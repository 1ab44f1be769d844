#include "engine/scene/Held.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/CharacterId.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Five skeletons rise from the ground around the target.
class SummonSkeleton : public RoutineSkill {
  CONTENT(SummonSkeleton);

 public:
  FIELD(Ref<Template>, SummonFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    IdleAfter(*this, caster, Play(caster, "win"));
    co_await Seconds{0.5f};

    PlaySound("028_rebith");
    const Held<bool> allRaised = Held<bool>::Make(false);
    for (int i = 0; i < 5 && caster.Target; ++i) {
      const Vec3 point = SpawnPoint(PositionOf(*caster.Target), 90 + 45 * float(i));
      ShowEffect(SummonFx, point);
      co_await Seconds{0.05f};
      if (caster.IsDead()) co_return;
      StageManager& stage = *StageManager::Instance();
      Player& raised = *stage.SpawnOneEnemy(stage.EnemyPrefab, CharacterId::Skeleton, point);
      // Stops the spawn protection, whose end after half a second would make the rising skeleton vulnerable.
      raised.StopAllRoutines();
      raised.StartRoutine(Rise(raised, caster, allRaised));
    }
    *allRaised = true;
  }

  static Vec3 SpawnPoint(Vec3 center, float angle) {
    constexpr int MostTries = 32;
    Vec3 point = InsideGates(center + AtAngle(angle) * 5);
    for (int i = 0; i < MostTries; ++i, point = InsideGates(center + RandomDirection() * 5))
      if (Player::IsValidPosition(point)) return point;
    return center;
  }

  // It runs on the skeleton, so that none stays asleep and invincible when the caster goes.
  static Routine Rise(Player& raised, SameUnit caster, Held<bool> allRaised) {
    raised.StopAI();
    raised.SpawnAfterTime = false;
    raised.OnAnimSequence = raised.Invincible = true;
    raised.ActionState = ActionState::Idle;
    Play(raised, "repose", true);
    while (!*allRaised && caster.Alive()) co_await NextFrame{};
    if (*allRaised) co_await Play(raised, "rebirth");

    raised.OnAnimSequence = raised.Invincible = false;
    if (!caster.Alive()) co_return raised.KillSelf();
    raised.Target = caster.Get()->Target;
    raised.StartAI();
  }
};
REGISTER(SummonSkeleton);

}  // namespace kestrune
