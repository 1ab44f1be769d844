/*
 * Lets hammers fall on opponents, with the damage dealt by the hammer's animation and not by the
 * casting routine. Both skills take a snapshot of the opponents, pick from it between waits, and
 * hand their own strike to one shared function, which calls it back at the animation's events. The
 * units are kept as handles, because either may be gone by then.
 */
#include <ranges>

#include "engine/tween/Tween.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

namespace {

// The hammer keeps above its target, and strikes at each event key while both units live.
void DropHammer(Ref<Template> source, SameUnit caster, SameUnit target,
                std::function<void(Player& caster, Player& target)> strike) {
  const Ref<Object> hammer = FollowEffect(source, *target.Get(), {0, 0.2f});
  hammer->SetLocalScale(1.2f);
  // The strike holds the skill's `this`, so the skill object must outlive the animation. The
  // handles are asked again at each event, so a death between two events stops the later ones.
  ReturnAfter(hammer, FigureOf(hammer).Set("on").OnEvent([=] {
    Player* unit = target.Alive();
    if (!unit || !caster.Alive()) return;
    // The shake works on the unit's scale, so its proper size is set again at the end.
    Tween::ShakeScale(unit, 0.4f, {2, 2}, 20).OnDone(unit, [unit] { unit->SetCharacterSize(unit->CharacterSize); });
    ShakeCamera(1.5f, 0.2f);
    strike(*caster.Get(), *unit);
  }));
}

}  // namespace

// Hammers fall one after another on the toughest opponent, and hit those around it too.
class ChasingHammer : public CardSkill {
  CONTENT(ChasingHammer);

 public:
  FIELD(Ref<Template>, HammerFx);
  FIELD(Ref<Template>, HitFx);
  FIELD(int, Count, 4);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const std::vector<SameUnit> opponents = Snapshot(OpposingList(caster));
    for (int i = 0; i < Count; ++i) {
      // The toughest is chosen anew for each hammer, so when one dies the next hammer goes to
      // another. Without a target the turn still takes its 1.4 s.
      if (Player* target = ToughestOf(opponents, Skip::Dead | Skip::Invincible)) {
        PlaySound("ChasingHammer");
        DropHammer(HammerFx, caster, *target, std::bind_front(&ChasingHammer::Strike, this));
      }
      co_await Seconds{1.4f};
    }
  }

  void Strike(Player& caster, Player& target) const {
    const float rate = GetDamageRate(caster);
    // The centre is read before the first hit, so the circle stays where the target stood when it
    // was struck.
    const Vec3 center = PositionOf(target);
    Hit(target, RollAttack(caster, rate), caster);
    for (Player& unit : VictimsInCircle(caster, center, 4, Skip::Unpushable)) {
      HangHit(HitFx, unit, 1, 0.5f);
      Hit(unit, RollAttack(caster, rate), caster);
      unit.AddKnockBack(PositionOf(unit) - center, 0.12f, 1);
    }
  }
};
REGISTER(ChasingHammer);

// A hammer falls on every opponent and stuns it.
class HammerBang : public CardSkill {
  CONTENT(HammerBang);

 public:
  FIELD(Ref<Template>, HammerFx);
  FIELD(Ref<Template>, StunFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const std::vector<SameUnit> opponents = Snapshot(OpposingList(caster));
    for (const SameUnit& opponent : std::views::reverse(opponents)) {
      // The waits of 0.05 s let opponents vanish or change state, so each is checked just before
      // its hammer. A skipped one costs no wait.
      if (!opponent.Get() || IsSkipped(*opponent.Get(), nullptr, Skip::Unhurtable | Skip::Immovable)) continue;
      PlaySound("HammerBang");
      DropHammer(HammerFx, caster, opponent, std::bind_front(&HammerBang::Strike, this));
      co_await Seconds{0.05f};
    }
  }

  void Strike(Player& caster, Player& target) const {
    constexpr float StunSeconds = 5;
    Hit(target, RollAttack(caster, GetDamageRate(caster)), caster);
    Stun(target, StunSeconds);
    // The hit may have killed the target, and a dead one shows no stun effect.
    if (!target.IsDead()) ShowStunned(StunFx, target, StunSeconds);
  }
};
REGISTER(HammerBang);

}  // namespace kestrune
