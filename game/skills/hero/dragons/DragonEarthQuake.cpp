/*
 * The dragon flies to its hero while it grows, unless in the arena, and then the event keys of
 * "skill_1" call Stomp. All stomps of a cast share one damage value, worked out before the
 * animation starts. The size is given back at the stomp "2", or at the end of the routine if that
 * one never comes.
 */
#include "engine/tween/Tween.h"
#include "game/battle/units/VFXManager.h"
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/PlayOut.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The dragon grows and stomps; every stomp hurts far around it, and the one named "2" throws its victims into the air.
class DragonEarthQuake : public DragonSkill {
  CONTENT(DragonEarthQuake);

 public:
  DragonEarthQuake() { DamageRate = 180; }

  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, DustFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(float, Radius, 18);

 private:
  Routine SkillRoutine(Player& dragon) const override {
    const Finally invincible = HoldFlag(dragon, &Player::Invincible), busy = HoldAI(dragon);
    // The size is read before the flight changes it. Growing by 1.2 a second for 0.25 s adds about
    // 0.3.
    Finally grown = Undo(dragon, [size = dragon.CharacterSize](Player& unit) { unit.SetCharacterSize(size); });
    if (!IsArena()) {
      Play(dragon, "rush", true);
      co_await Approach(dragon, 0.25f, 2.5f, 1.2f);
    }
    FigureOf(AttachEffect(AttackFx, dragon, 1.2f)).Set("skill_1");
    const double damage = DamageOf(dragon), end = Time::Now() + 2.2;
    const auto atStomp = [&](std::string_view key) {
      if (key == "2") grown.Release();
      Stomp(dragon, damage, key == "2");
    };
    co_await PlayOut(dragon, "skill_1", atStomp, {});
    // Invincibility and the hold on the AI last until 2.2 s have passed since the damage was
    // worked out, or until another animation plays, whichever comes first.
    co_await Until{[&] { return Time::Now() >= end || dragon.SkeletonAnim()->Current() != "skill_1"; }};
  }

  void Stomp(Player& dragon, double damage, bool launches) const {
    constexpr float StunSeconds = 2.4f;
    Tween::Scale(ShowEffect(DustFx, PositionOf(dragon), 0), 1, 0.5f);
    ShakeCamera(3, 0.3f);
    for (Player& unit : VictimsInCircle(dragon, PositionOf(dragon), Radius, Skip::Unhurtable)) {
      Hit(unit, damage, dragon);
      // The damage is already dealt here. Only the stun, the effects and the launch are limited to
      // the throwing stomp and to units that can be thrown.
      if (!launches || unit.ImuneAirBorne || IsSkipped(unit, nullptr, Skip::Bosses | Skip::Immovable)) continue;
      Stun(unit, StunSeconds);
      ShowStunned(VFXManager::Instance()->StunFx, unit, StunSeconds, 1.3f);
      AttachEffect(HitFx, unit);
      Launch(unit, 3.2f);
    }
  }
};
REGISTER(DragonEarthQuake);

}  // namespace kestrune
