#include "game/skills/kit/Clones.h"

#include "engine/skeleton/GhostTrail.h"
#include "engine/tween/Tween.h"
#include "game/app/Root.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

namespace {

constexpr float SpreadSeconds = 0.4f;

void SetGhosts(GhostTrail& trail, float interval, int count) {
  trail.Interval = interval;
  trail.MaxCount = count;
  trail.SetEnabled(true);
}

Routine LiveAsClone(Player& clone, SameUnit caster, Vec3 post, CloneSquad squad) {
  const Ref<GhostTrail> trail = clone.NormalAnim->GetOrAdd<GhostTrail>();
  const Finally noGhosts([trail] {
    if (trail) trail->SetEnabled(false);
  });
  Finally asleep = HoldAI(clone), offGround = HoldAgent(clone);
  Tween::Move(clone.object, post, 0.35f);
  SetGhosts(*trail, 0.014f, 10);
  co_await Seconds{SpreadSeconds};

  offGround.Release();
  asleep.Release();
  if (const Player* master = caster.Get()) clone.Target = squad.findTarget ? squad.findTarget(*master) : master->Target;
  SetGhosts(*trail, 0.08f, 7);
  co_await Seconds{squad.seconds};
  ReturnToPool(clone.object);
}

}  // namespace

Routine SendClones(Player& caster, CloneSquad squad) {
  // HoldAI starts the AI when it ends. That is too early for a hero who is still appearing: he would walk through the
  // section's entrance before the enemies exist, and stand beyond it for ever.
  const Finally standing = caster.IsAIActive() ? HoldAI(caster) : Finally(nullptr);
  caster.ActionState = ActionState::Idle;
  Play(caster, "idle", true);
  const CharacterData* row = Root::Instance()->GameData->GetTableDataByID<CharacterData>(squad.characterId);
  if (!row) co_return Log::Error("There is no character {} to make clones of", squad.characterId);

  for (const Vec3 offset : squad.offsets) {
    Player& clone = *PoolManager::Instance()->GetObject<Player>(squad.unit, squad.team);
    clone.IsEnemy = caster.IsEnemy;
    clone.object->SetWorldPosition(PositionOf(caster));
    clone.InitPlayerData(*row, squad.level);
    clone.LookAtTargetPos(PositionOf(caster) + FacingOf(caster));
    clone.SetSkeletonColor({0, 0, 0, 0.98f});
    clone.MinAtkPower = caster.MinAtkPower * squad.attackShare;
    clone.MaxAtkPower = caster.MaxAtkPower * squad.attackShare;
    clone.IsClone = clone.Invincible = true;
    if (const StageManager* stage = StageManager::Instance()) clone.PlayerSection = stage->CurrentSection();
    clone.StartRoutine(LiveAsClone(clone, caster, InsideGates(PositionOf(caster) + offset), squad));
  }
  co_await Seconds{SpreadSeconds};
}

}  // namespace kestrune
