/*
 * The dragon flies to its hero, except in the arena, and then runs two pulses one after the other.
 * Each pulse takes its own snapshot of the opponents, holds and drags them for a while, lets them
 * go and blasts those still near. Guards keep the dragon invincible and its AI on hold until the
 * whole routine ends.
 */
#include <ranges>

#include "game/battle/units/VFXManager.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Binding.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// Two pulses, each of which pulls every opponent to the dragon and blasts those that have come near.
class DragonBomb : public DragonSkill {
  CONTENT(DragonBomb);

 public:
  DragonBomb() { DamageRate = 180; }

  FIELD(Ref<Template>, GatheringObj);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, AreaFx);
  // The speed of the pull, as a share of the pulled unit's own speed.
  FIELD(float, PullPower, 0.5f);

 private:
  static float GapTo(const Player& dragon, const Player& unit) {
    // Measured from a point one unit above the dragon's position, both for the pull and for the
    // blast.
    return Distance(PositionOf(dragon) + Vec3(0, 1), PositionOf(unit));
  }

  Routine SkillRoutine(Player& dragon) const override {
    const Finally invincible = HoldFlag(dragon, &Player::Invincible), busy = HoldAI(dragon);
    if (!IsArena()) co_await Approach(dragon, 0.25f, 2.5f);
    ReturnAfter(ShowEffect(AreaFx, PositionOf(dragon)), 0.64f);
    // The second pulse is longer and stronger. With PullPower at 0.5 the first lasts 0.4 s at half
    // of a unit's speed, and the second 0.5 s at 0.5 * 2.5 = 1.25 times its speed.
    for (int pulse = 0; pulse < 2; ++pulse) co_await Pulse(dragon, 0.4f + 0.1f * pulse, PullPower * (1 + 1.5f * pulse));
  }

  Routine Pulse(Player& dragon, float seconds, float pull) const {
    constexpr int ShoutText = 105020;
    FigureOf(AttachEffect(AttackFx, dragon, 1.2f)).Set("skill_1");
    ShowEffect(GatheringObj, PositionOf(dragon), 1.6f);
    Play(dragon, "skill_1");
    Binding gathered(Snapshot(OpposingList(dragon)), Skip::Invincible | Skip::Immovable);
    for (float elapsed = 0; elapsed < seconds;) {
      elapsed += Time::Delta();
      // Units within 2.5 are not drawn any closer, but they remain held.
      for (const SameUnit& listed : gathered.Units())
        if (Player* unit = listed.Alive(); unit && GapTo(dragon, *unit) > 2.5f)
          unit->StepTo(PositionOf(dragon), unit->MoveSpeed * pull);
      co_await NextFrame{};
    }

    Speak(dragon, ShoutText);
    ShakeCamera(4, 0.4f);
    // The hold ends before the knockback and stun of the blasts are applied. The list of units can
    // still be read after the release.
    gathered.Release();
    for (const SameUnit& listed : std::views::reverse(gathered.Units()))
      if (Player* unit = listed.Alive(); unit && GapTo(dragon, *unit) < 8) Blast(dragon, *unit);
    co_await Seconds{0.3f};
  }

  void Blast(Player& dragon, Player& unit) const {
    constexpr float StunSeconds = 1.5f;
    // The farther away a unit is, the farther it flies.
    unit.AddKnockBack(PositionOf(unit) - PositionOf(dragon), 0.2f, 3);
    // DamageOf takes no roll: at a rate of 180 it is 1.8 times the dragon's highest attack.
    Hit(unit, DamageOf(dragon), dragon);
    Stun(unit, StunSeconds);
    ShowStunned(VFXManager::Instance()->StunFx, unit, StunSeconds, 1.5f);
    AttachEffect(HitFx, unit);
  }
};
REGISTER(DragonBomb);

}  // namespace kestrune
