#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/VFXManager.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/objects/DragonNewtLaserLine.h"

namespace kestrune {

// Three times the caster appears behind its target and fires a growing beam; then it returns to the centre.
class DragonewtLaser : public RoutineSkill {
  CONTENT(DragonewtLaser);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, MotionFx);
  FIELD(Ref<Template>, Laser);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const Finally firm = HoldFlag(caster, &Player::IgnoreKnockback);
    for (int cycle = 0; cycle < 3 && caster.Target; ++cycle) {
      const Vec3 target = PositionOf(*caster.Target);
      const Vec3 destination = InsideGates(target + Vec3(PositionOf(caster).x < target.x ? 11.5f : -11.5f, -6));
      caster.LookAtTargetPos(destination);
      Teleport(caster, destination);
      co_await Seconds{0.1f};
      co_await Fire(caster);
      if (caster.IsDead()) co_return;
    }
    // On a map of one section, as a dungeon's, this is the map's centre.
    if (const Ref<StageSection> section = StageManager::Instance()->CurrentSection()) {
      Teleport(caster, section->CenterPos->WorldPosition());
      caster.LookAtTargetPos(section->CenterPos->WorldPosition());
    }
    caster.StartAI();
    ReturnToIdle(caster, false);
  }

  static void Teleport(Player& caster, Vec3 destination) {
    const auto flash = [&caster] {
      ShowEffect(VFXManager::Instance()->TeleportFx, PositionOf(caster) + Vec3(0, 2))
          ->SetLocalScale({2.2f, 3.2f, 2.2f});
    };
    flash();
    Play(caster, "dash", true);
    caster.WarpPos(destination);
    flash();
  }

  Routine Fire(Player& caster) const {
    constexpr int BehindYouText = 105025;
    Play(caster, "idle", true);
    FaceTarget(caster);
    Speak(caster, BehindYouText);
    Borrowed warning = ShowFacing(AreaFx, caster);
    const Vec3 origin = PositionOf(caster);
    co_await Seconds{1.33f};
    warning.Release();
    if (caster.IsDead()) co_return;

    Play(caster, "skill_2");
    AttachEffect(MotionFx, caster);
    const Borrowed beam = ShowFacing(Laser, caster);
    beam->SetWorldPosition(origin);
    const Ref<DragonNewtLaserLine> line = beam->Get<DragonNewtLaserLine>();
    line->Deactivate();
    co_await Seconds{0.7f};

    ShakeCamera(1.5f, 0.3f);
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 8, Skip::Unpushable))
      ForceAway(unit, PositionOf(caster), 0.15f, 3);
    for (int segment = 0; segment < 3; ++segment) {
      line->Activate(&caster, segment);
      co_await Seconds{0.3f};
    }
    co_await Seconds{0.6f};
  }
};
REGISTER(DragonewtLaser);

}  // namespace kestrune
