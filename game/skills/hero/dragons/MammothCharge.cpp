/*
 * The dragon flies to its hero unless in the arena, hides, and spawns a MammothArmy where it
 * stands. The army gets the dragon and the damage through Init, and its MaxLifeTime sets how long
 * the camera shakes and the dragon stays away.
 */
#include "game/skills/hero/dragons/DragonSkill.h"
#include "game/skills/hero/objects/MammothArmy.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The dragon vanishes while a herd of mammoths runs across the field.
class MammothCharge : public DragonSkill {
  CONTENT(MammothCharge);

 public:
  MammothCharge() { DamageRate = 200; }

  FIELD(Ref<Template>, ArmyObject);

 private:
  Routine SkillRoutine(Player& dragon) const override {
    const Finally busy = HoldAI(dragon);
    dragon.ActionState = ActionState::Skill;
    Play(dragon, "rush", true);
    if (!IsArena()) co_await Approach(dragon, 0.2f, 2);
    Finally hidden = HideFigure(dragon);
    ShowPuff(PositionOf(dragon));
    MammothArmy& army = *Spawn<MammothArmy>(ArmyObject, PositionOf(dragon));
    // At a rate of 200 this is twice the dragon's highest attack.
    army.Init(&dragon, DamageOf(dragon));
    ShakeCamera(1.2f, army.MaxLifeTime);
    co_await Seconds{army.MaxLifeTime};
    // The figure is shown before the dragon goes back to idle.
    hidden.Release();
    ReturnToIdle(dragon, true);
  }
};
REGISTER(MammothCharge);

}  // namespace kestrune
