#include "engine/base/Random.h"
#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Five enemies appear on a half circle to the caster's left.
class TrollCallArmy : public RoutineSkill {
  CONTENT(TrollCallArmy);

 public:
  FIELD(Ref<Template>, SummonFx);
  // The ids of characters, from which each enemy that comes is drawn.
  FIELD(std::vector<int>, EnemyList);

 private:
  Routine SkillRoutine(Player& caster) const override {
    IdleAfter(*this, caster, Play(caster, "skill_2"));
    co_await Seconds{2};
    // An army that came after its boss had fallen would stand in a section that is cleared.
    if (EnemyList.empty() || caster.IsDead()) co_return;
    StageManager& stage = *StageManager::Instance();
    for (const float angle : {90.0f, 135.0f, 180.0f, 225.0f, 270.0f}) {
      const Vec3 position = InsideGates(PositionOf(caster) + AtAngle(angle) * 4);
      ShowEffect(SummonFx, position, 0.8f);
      stage.SpawnOneEnemy(stage.EnemyPrefab, EnemyList.at(Random::Range(0, int(EnemyList.size()))), position);
    }
  }
};
REGISTER(TrollCallArmy);

}  // namespace kestrune
