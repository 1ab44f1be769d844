/*
 * Execute fills a CloneSquad from the skill's fields and hands it to SendClones, which runs as a
 * routine of the dragon. The squad also carries a callback into this class, through which a target
 * is searched for.
 */
#include <algorithm>

#include "game/data/CharacterId.h"
#include "game/skills/hero/HeroClones.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Clones.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Shadows of a character fight beside the dragon for a while.
class DragonClone : public DragonSkill {
  CONTENT(DragonClone);

 public:
  DragonClone() { DamageRate = 50; }

  FIELD(Ref<Template>, PlayerCloneObj);
  FIELD(Ref<Template>, WorldBossPlayerCloneObj);
  FIELD(float, FindRadius, 10);
  // No more than there are posts.
  FIELD(int, CloneCount, 4);
  FIELD(int, CharacterKey, CharacterId::ShadowClone);
  FIELD(float, CloneDuration, 6);
  FIELD(std::vector<Vec3>, PosVec, ClonePosts.begin(), ClonePosts.end());

  void Execute(Player& dragon) const override {
    if (!dragon.object->IsShownInTree()) return;
    CloneSquad squad = ShadowSquad(dragon, PlayerCloneObj, WorldBossPlayerCloneObj);
    squad.characterId = CharacterKey;
    // A rate of 50 gives a share of 0.5.
    squad.attackShare = GetDamageRate();
    // The clamp keeps the span inside PosVec: with four posts, a count of 6 gives 4 and a negative
    // one gives none. The span views PosVec and copies nothing.
    squad.offsets = std::span(PosVec).first(std::clamp(CloneCount, 0, int(PosVec.size())));
    squad.seconds = CloneDuration;
    squad.findTarget = std::bind_front(&DragonClone::GetLargestHPTarget, this);
    dragon.StartRoutine(SendClones(dragon, squad));
  }

 private:
  // Despite its name, the last opponent that the search finds.
  Ref<Player> GetLargestHPTarget(const Player& dragon) const {
    Ref<Player> last;
    // Each unit found replaces the one before. The result is null when nobody is in range.
    for (Player& unit : VictimsInCircle(dragon, PositionOf(dragon), FindRadius, Skip::Unhurtable)) last = &unit;
    return last;
  }
};
REGISTER(DragonClone);

}  // namespace kestrune
