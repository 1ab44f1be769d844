/*
 * Sends out clones that fight with a share of the caster's strength. Execute is overridden itself:
 * it completes the squad from ShadowSquad and hands it to SendClones, which runs as a routine of
 * the caster.
 */
#include "game/battle/stage/StageManager.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/HeroClones.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Clones.h"

namespace kestrune {

// Four invincible shadows fight beside the caster for a while.
class ClonePartner : public CardSkill {
  CONTENT(ClonePartner);

 public:
  FIELD(Ref<Template>, PlayerCloneObj);
  FIELD(Ref<Template>, WorldBossPlayerCloneObj);
  FIELD(float, CloneDuration, 6);

  void Execute(Player& caster) const override {
    if (!caster.object->IsShownInTree()) return;
    PlaySound("ClonePartner");
    CloneSquad squad = ShadowSquad(caster, PlayerCloneObj, WorldBossPlayerCloneObj);
    squad.attackShare = GetDamageRate(caster);
    squad.seconds = CloneDuration;
    // In an arena each side's clones get the opposing hero as target: Hero for an enemy caster,
    // PVPHero for the other side. Elsewhere ArenaOpponent names nobody.
    squad.findTarget = ArenaOpponent;
    caster.StartRoutine(SendClones(caster, squad));
  }

 private:
  static Ref<Player> ArenaOpponent(const Player& caster) {
    const StageManager* stage = StageManager::Instance();
    if (!stage || !stage->IsPVP) return {};
    return caster.IsEnemy ? stage->Hero : stage->PVPHero;
  }
};
REGISTER(ClonePartner);

}  // namespace kestrune
