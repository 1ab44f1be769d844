/*
 * Fills in the part of a clone squad that depends on where the fight takes place: unit, team,
 * level and posts. The calling skill adds damage, duration and targeting before it sends the squad
 * out.
 */
#include "game/skills/hero/HeroClones.h"

#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/CharacterId.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Clones.h"
#include "game/state/UserData.h"

namespace kestrune {

CloneSquad ShadowSquad(const Player& caster, Ref<Template> onStage, Ref<Template> atWorldBoss) {
  CloneSquad squad;
  squad.unit = onStage;
  squad.characterId = CharacterId::ShadowClone;
  squad.level = Root::Instance()->UserData->PlayerLevel;
  squad.offsets = ClonePosts;
  // A stage counts only once it has a selected map; else the world boss is tried. With neither,
  // the squad keeps the stage unit and its default team.
  if (const StageManager* stage = StageManager::Instance(); stage && stage->SelectedMap) {
    squad.team = (caster.IsEnemy ? stage->EnemyTeam : stage->MyTeam).Get();
  } else if (const WorldBoss* fight = WorldBoss::Instance()) {
    squad.unit = atWorldBoss;
    squad.team = fight->MyTeam.Get();
  }
  return squad;
}

}  // namespace kestrune
