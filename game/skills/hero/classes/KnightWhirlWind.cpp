/*
 * The pull and the swing run side by side: SkillRoutine starts PullEnemies as a separate routine
 * of the caster, and an event of the animation that it plays meanwhile calls Swing. Guards put
 * back what the cast changes, the size and draw order at the swing and the camera at the end of
 * the routine.
 */
#include "engine/draw/DrawScope.h"
#include "engine/tween/Tween.h"
#include "game/skills/hero/HeroMove.h"
#include "game/skills/hero/classes/PullEnemies.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The caster drags the opponents to itself, and stuns them with one heavy swing. The player's own hero grows for it.
class KnightWhirlWind : public HeroMove {
  CONTENT(KnightWhirlWind);

 public:
  FIELD(Ref<Template>, AttackFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  // In units a second.
  FIELD(float, PullPow, 3.5f);
  FIELD(float, PullArea, 5);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int InFrontOfAll = 11;
    PlaySound("Main_skill1Sound");
    const Vec3 originScale = caster.object->LocalScale();
    const int originOrder = std::exchange(caster.Get<DrawGroup>()->Order, InFrontOfAll);
    Tween growth = caster.IsLocalPlayer ? Tween::Scale(&caster, originScale * 1.6f, 0.4f) : Tween();
    // The tween has to be killed before the scale is set, or it could go on growing the knight
    // over the restored size.
    Finally grown = Undo(caster, [=](Player& knight) mutable {
      growth.Kill();
      knight.object->SetLocalScale(originScale);
      if (const Ref<DrawGroup> group = knight.Get<DrawGroup>()) group->Order = originOrder;
    });
    // The guard that CloseUpOn returns is dismissed at once, and the next line's guard ends the
    // close-up through EndCloseUp instead.
    CloseUpOn(caster).Dismiss();
    const Finally camera(EndCloseUp);
    caster.StartRoutine(PullEnemies(caster, caster, PullArea, PullPow));
    co_await Perform(caster, "skill_knight", AttackFx, [&](std::string_view) {
      // The key is ignored, so an event of any name triggers this. The size is given back before
      // the blow lands.
      grown.Release();
      Swing(caster);
    });
  }

  void Swing(Player& caster) const {
    const double roll = RollAttack(caster);
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), caster.AttackRange, Skip::Unpushable)) {
      if (unit.Speech) unit.Speech->Hide();
      Stun(unit, 0.6f);
      Hit(unit, roll, caster);
      PushAway(unit, PositionOf(caster), 0.1f, 2);
      if (HitFx) ShowEffect(HitFx, PositionOf(unit) + Vec3(0, 0.5f), 1.2f);
      ShakeCamera(2, 0.3f);
    }
  }
};
REGISTER(KnightWhirlWind);

}  // namespace kestrune
