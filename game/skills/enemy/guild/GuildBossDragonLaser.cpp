/*
 * Plays the attack in three awaited stages: Announce holds the player's team and runs the cut-in,
 * Warn marks two lines, and Burn deals damage there in ticks. The beam positions are rolled once
 * and handed to both Warn and Burn, so the damage falls where the warnings stood. Holds, warnings
 * and lights are locals of these coroutines, which ties their end to the end of their stage.
 */
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/battle/stage/CutIn.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/hud/HUD.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The battle stands still for a cut-in; then two upright beams burn across the section.
class GuildBossDragonLaser : public RoutineSkill {
  CONTENT(GuildBossDragonLaser);

 public:
  FIELD(Ref<Template>, BossLaserFx);
  FIELD(Ref<Template>, BossLaserShadowFx);
  FIELD(Ref<Template>, AreaFx);
  // Its child 1 is a figure that moves in real time, its child 2 a label.
  FIELD(Ref<Template>, AnimObj);

 private:
  using Beams = std::array<Vec3, 2>;

  Routine SkillRoutine(Player& caster) const override {
    const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
    if (!section) co_return ReturnToIdle(caster, false);
    const Vec3 center = section->CenterPos->WorldPosition();
    // The warp comes before the cut-in, so that the camera takes the caster at the center.
    caster.WarpPos(center);
    co_await Announce(caster);

    // Each side has its own roll, so the beams stand 10 to 14 units apart.
    const float left = Random::Between(5.0f, 7.0f), right = Random::Between(5.0f, 7.0f);
    const Beams beams{center - Vec3(left, 0), center + Vec3(right, 0)};
    // The knockback goes toward beams[0], the left one.
    if (caster.Target) caster.Target->AddKnockBack(Direction(PositionOf(*caster.Target), beams[0]), 0.2f, 5);
    co_await Warn(beams);
    co_await Seconds{0.33333f};
    co_await Burn(caster, beams);
    ReturnToIdle(caster, false);
  }

  // --- The standstill

  Routine Announce(Player& caster) const {
    // Locals are destroyed in reverse order: scene goes first, and after it held gives the
    // player's side its AI and overlay back.
    const std::vector<Finally> held = HoldPlayersSide();
    CutIn scene;
    scene.Protect(&caster);
    scene.LockJoyStick();
    scene.TakeCamera(caster.object);
    scene.ZoomIn(0.7f);
    scene.KeepMoving(caster.SkeletonAnim());
    scene.Freeze();
    // The waits in this routine count real time, because the battle itself is frozen.
    co_await RealSeconds{0.6f};

    Play(caster, "laser", true);
    caster.AddSpeech(LocalizedText(Shouts::FaceTheGuardian), 1.2f, true);
    co_await RealSeconds{0.8f};
    Root::Instance()->CamController->ZoomOut(StageManager::Instance()->EventCam);
    co_await RealSeconds{0.6f};

    const Ref<Object> banner = scene.Own(ShowBanner());
    co_await RealSeconds{1.8f};
    banner->Destroy();
    scene.ReleaseCamera();
    co_await RealSeconds{0.6f};
  }

  static std::vector<Finally> HoldPlayersSide() {
    std::vector<Finally> held;
    for (const Ref<Player>& unit : StageManager::Instance()->myTeamList) {
      // The team list can hold empty entries as well as dead units.
      if (!unit || unit->IsDead()) continue;
      unit->ActionState = ActionState::Idle;
      held.push_back(HoldAI(*unit));
      Play(*unit, "idle", true);
      unit->StopNavMesh();
    }
    // The lambda keeps its own copy of hud, because the guard below runs it after this function
    // has returned.
    const auto showOverlay = [hud = Root::Instance()->HUD](bool show) {
      if (!hud) return;
      hud->TransParentStageUI(!show);
      hud->SkillUI->SetShown(show);
    };
    showOverlay(false);
    held.emplace_back([showOverlay] { showOverlay(true); });
    return held;
  }

  Ref<Object> ShowBanner() const {
    const Rectangle view = Camera::OfWorld()->View();
    const Ref<Object> banner = AnimObj->Make(BattleObject());
    banner->SetWorldPosition(view.Center());
    const Ref<Label> title = banner->Child(2)->GetInChildren<Label>();
    title->Color = {0, 0, 0, 1};
    // The fade needs real time too, as it plays during the freeze.
    Tween::Color(title, {1, 1, 1, 1}, 0.4f).RealTime();
    const Ref<Object> picture = banner->Child(1);
    picture->Show();
    // The scale follows the shape of the view: 16:9 gives about 8.2, and 4:3 about 6.2.
    picture->SetLocalScale(2.6f * 1.7777778f * view.Size().x / view.Size().y);
    FigureOf(picture).Set("animation");
    PlaySound("SummonSkill2");
    return banner;
  }

  // --- The beams

  Routine Warn(Beams beams) const {
    std::vector<Borrowed> warnings;
    for (const Vec3 beam : beams) {
      // The next emplace_back may move the elements, so this reference must not be used beyond one
      // pass.
      const Borrowed& warning = warnings.emplace_back(ShowEffect(AreaFx, beam));
      warning->SetWorldTurn(90);
      FigureOf(warning.Get()).Set("attack_area_center");
    }
    co_await Seconds{1.33333f};
  }

  static Ref<Object> ShowBeam(Ref<Template> effect, std::string_view animation, Vec3 position) {
    const Ref<Object> beam = ShowEffect(effect, position);
    beam->SetLocalScale({2.5f, 3.2f, 1});
    FigureOf(beam).ToRest();
    FigureOf(beam).Set(animation);
    return beam;
  }

  Routine Burn(Player& caster, Beams beams) const {
    constexpr Skip Spared = Skip::Enemies | Skip::Dead | Skip::Invincible | Skip::Followers;
    constexpr float WindUp = 0.7f, Interval = 0.2f, Afterglow = 2.2f;
    constexpr int Ticks = 8;
    std::vector<Borrowed> lights;
    for (const Vec3 beam : beams) {
      lights.emplace_back(ShowBeam(BossLaserFx, "laser", beam));
      // The shadow stays for 0.7 + 8 * 0.2 + 2.2 = 4.5 seconds, while the beams in lights go when
      // Burn ends, after about 2.3.
      ReturnAfter(ShowBeam(BossLaserShadowFx, "shadow", beam), WindUp + Ticks * Interval + Afterglow);
    }
    ShakeCamera(3, 2.2f);
    co_await Seconds{WindUp};

    for (int tick = 0; tick < Ticks; ++tick) {
      // Victims are looked up anew on each tick, so a unit can still step out. Staying in one beam
      // for all eight ticks adds up to 80% of full health, before anything that AddDamage changes.
      for (const Vec3 beam : beams)
        for (Player& unit : VictimsInBox(caster, beam, {12, 50}, Spared)) {
          unit.AddDamage(unit.EntireHP * 0.1, caster.CRI, {}, false, false);
          unit.AddResistanableKnockback({0, -1}, 0.2f, 9);
        }
      co_await Seconds{Interval};
    }
  }
};
REGISTER(GuildBossDragonLaser);

}  // namespace kestrune
