/*
 * SkillRoutine brings the dragon to its hero and then awaits Summon, which hides the dragon, pulls
 * the opponents toward their densest spot and sends two waves, one second apart and from opposite
 * sides. The hero is carried through as a SameUnit and tested again after each wait, because it
 * may die or vanish meanwhile. Without a living hero the dragon just returns to idle.
 */
#include "engine/base/Random.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Binding.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/objects/ShockWaveDragon.h"

namespace kestrune {

// The dragon pulls the opponents together and vanishes; two rows of its kin breathe across the hero, one from each
// side.
class DragonShockWave : public DragonSkill {
  CONTENT(DragonShockWave);

 public:
  DragonShockWave() { DamageRate = 80; }

  FIELD(Ref<Template>, ShockWaveDragon);
  // The speed of the pull, as a share of the pulled unit's own speed.
  FIELD(float, PullPower, 0);
  FIELD(float, PullTime, 0.4f);
  FIELD(float, PullArea, 7);

 private:
  Routine SkillRoutine(Player& dragon) const override {
    const Finally invincible = HoldFlag(dragon, &Player::Invincible), busy = HoldAI(dragon);
    Speak(dragon, Shouts::Burn);
    const SameUnit hero = GetFollowTarget(dragon);
    if (hero.Alive()) co_await Approach(dragon, 0.25f, 2);
    if (hero.Alive()) co_await Summon(dragon, hero);
    ReturnToIdle(dragon, false);
  }

  Vec3 FindMostDensePosition(const Player& dragon) const {
    return DensestPosition(VictimsInCircle(dragon, PositionOf(dragon), PullArea, Skip::OwnSide), 7, Ties::LastWins)
        .value_or(PositionOf(dragon));
  }

  Routine Summon(Player& dragon, SameUnit hero) const {
    const Finally hidden = HideFigure(dragon);
    // Chosen once before the pull, so the goal stays put while the units move.
    const Vec3 crowd = FindMostDensePosition(dragon);
    Binding gathered(Snapshot(OpposingList(dragon)), Skip::Invincible | Skip::Immovable);
    for (float elapsed = 0; elapsed < PullTime;) {
      elapsed += Time::Delta();
      for (const SameUnit& listed : gathered.Units()) {
        Player* unit = listed.Alive();
        if (unit && Distance(PositionOf(*unit), PositionOf(dragon) + Vec3(0, 1)) > 1.5f)
          unit->StepTo(crowd + Vec3(0, Random::Between(-0.2f, 0.2f)), unit->MoveSpeed * PullPower);
      }
      co_await NextFrame{};
    }
    gathered.Release();
    ShowPuff(PositionOf(dragon));
    if (!hero.Get()) co_return;

    const double damage = DamageOf(dragon);
    // The first wave faces from the hero toward the crowd: with the hero at x = 2 and the crowd at
    // x = 5 it faces right. If nobody was gathered, the way that the hero looks decides.
    const bool facesRight = gathered.Units().empty() ? hero.Get()->LooksRight() : PositionOf(*hero.Get()).x < crowd.x;
    SendWave(dragon, hero, facesRight ? 1 : -1, damage);
    co_await Seconds{1};
    SendWave(dragon, hero, facesRight ? -1 : 1, damage);
    // The far view begins with the second wave and is held until this routine ends.
    const Finally wideView = HoldFarView();
    co_await Seconds{1.7333f};
  }

  // The summoned dragons stand behind the hero, seen along their facing.
  void SendWave(Player& dragon, const SameUnit& hero, float facing, double damage) const {
    if (!hero.Get()) return;
    for (const float height : {3.5f, 0.0f, -3.5f}) {
      // For a facing of 1 the three stand 2 units to the left of the hero, and for -1 to the
      // right, at heights 3.5 apart.
      const Vec3 post = PositionOf(*hero.Get()) + Vec3(-2 * facing, height);
      ShowPuff(post);
      // The field ShockWaveDragon hides the type of the same name here, so the type has to be
      // written with the word class.
      auto& kin = *Spawn<class ShockWaveDragon>(ShockWaveDragon, post);
      kin.object->SetLocalScale({facing, 1, 1});
      kin.DOShockWave(&dragon, damage);
    }
  }
};
REGISTER(DragonShockWave);

}  // namespace kestrune
