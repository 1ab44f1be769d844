#include "game/battle/stage/StageManager.h"
#include "game/data/CharacterId.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Clones.h"

namespace kestrune {

// Two invincible shadows of the caster fight beside it for six seconds, with 60 % of its attack.
class BossClones : public RoutineSkill {
  CONTENT(BossClones);

 public:
  FIELD(Ref<Template>, PlayerCloneObj);

 protected:
  Routine Send(Player& caster, int characterId) const {
    static constexpr Vec3 Offsets[] = {{-4, 3}, {4, 3}};
    return SendClones(caster, {.unit = PlayerCloneObj,
                               .team = StageManager::Instance()->EnemyTeam.Get(),
                               .characterId = characterId,
                               .level = caster.CharacterLevel,
                               .attackShare = 0.6f,
                               .offsets = Offsets});
  }
};
REGISTER(BossClones);

class CloneReaperDragon : public BossClones {
  CONTENT(CloneReaperDragon);

 private:
  Routine SkillRoutine(Player& caster) const override { return Send(caster, CharacterId::ReapersShadow); }
};
REGISTER(CloneReaperDragon);

class CloneGuildBoss : public BossClones {
  CONTENT(CloneGuildBoss);

 private:
  Routine SkillRoutine(Player& caster) const override { return Send(caster, CharacterId::GuildGuardian); }
};
REGISTER(CloneGuildBoss);

}  // namespace kestrune
