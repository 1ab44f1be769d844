#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/Root.h"
#include "game/battle/stage/CutIn.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

// What the world boss does besides its attacks. Each pattern stops the boss's AI and hits opponents in a box. Fire and
// laser warn first.

namespace kestrune {

namespace {

constexpr float Beat = 0.6666f;

PlayedAnimation Perform(Player& boss, std::string_view animation) {
  Skeleton& figure = *boss.SkeletonAnim();
  figure.Clear();
  figure.ToRest();
  const PlayedAnimation played = figure.Set(animation);
  figure.Queue("idle", true);
  return played;
}

Ref<Object> Playing(Ref<Object> effect, std::string_view animation) {
  Skeleton& figure = FigureOf(effect);
  figure.ToRest();
  figure.Set(animation);
  return effect;
}

// Takes a share of the full health, whatever the defence. A unit that this kills finds out in its next frame.
void Scorch(const Player& boss, Vec2 center, Vec2 size, double share, Vec3 direction, float push) {
  for (Player& victim : VictimsInBox(boss, center, size, Skip::Unhurtable)) {
    victim.HP -= share * victim.EntireHP;
    victim.AddDamage(0, boss.CRI, {}, false, false);
    victim.AddResistanableKnockback(direction, 0.2f, push);
  }
}

}  // namespace

WorldBoss::Pattern WorldBoss::ChoosePattern(int roll) const {
  if (EnemyList.size() >= 2) return Pattern::Fire;
  if (Boss->hasStool) return roll < 3 ? Pattern::Fire : Pattern::Laser;
  return roll < 2 ? Pattern::Laser : roll < 6 ? Pattern::Fire : Pattern::ShockWave;
}

void WorldBoss::DOBossPattern() {
  if (fightOver || Boss->IsDead()) return;
  const Pattern pattern = ChoosePattern(Random::Between(0, 9));
  StartRoutine(pattern == Pattern::Fire    ? BossFireRoutine()
               : pattern == Pattern::Laser ? BossLaserRoutine()
                                           : BossShockWaveRoutine());
}

const Player* WorldBoss::PatternTarget() const {
  for (const Ref<Player>& unit : MyTeamList)
    if (unit && !unit->IsFollower) return unit.Get();
  return nullptr;
}

void WorldBoss::EndPattern() {
  constexpr float AngryAttackDelay = 2;
  Boss->ActionState = ActionState::Idle;
  Boss->StartAI();
  if (Boss->HP <= 0.7 * Boss->EntireHP) Boss->OriginAttackDelay = AngryAttackDelay;
}

Routine WorldBoss::BossFireRoutine() {
  constexpr float BoxAhead = 9;
  Boss->StopAI();
  const Player* target = PatternTarget();
  if (!target) co_return EndPattern();
  const float row = PositionOf(*target).y;
  const auto ahead = [&](float distance) { return Vec3(PositionOf(*Boss).x - distance, row); };

  Borrowed warning = Playing(ShowEffect(HorizontalSkillWarning, ahead(BoxAhead)), "attack_area_center");
  co_await Seconds{Beat};
  Tween::Move(Boss->object, ahead(0), Beat);
  co_await Seconds{Beat};
  Perform(*Boss, "skill_2").OnEvent(this, [] { PlaySound("WB_Breath"); });
  warning.Release();
  co_await Seconds{0.2f};

  Borrowed fire = ShowEffect(BossFireFx, ahead(3));
  ShakeCamera(3, 1.5f);
  const Vec3 center = ahead(BoxAhead);
  for (int hit = 0; hit < 2; ++hit) {
    Scorch(*Boss, center, {50, 12}, 0.1, {-1, 0}, 7);
    co_await Seconds{0.1f};
  }
  co_await Seconds{1.4f};
  fire.Release();
  Tween::Move(Boss->object, originBossPos, 0.3f);
  EndPattern();
}

Routine WorldBoss::BossLaserRoutine() {
  Boss->StopAI();
  const Player* target = PatternTarget();
  if (!target) co_return EndPattern();
  const Vec3 center(PositionOf(*target).x, originBossPos.y);
  const auto showBeam = [&](Ref<Template> source, std::string_view animation) {
    const Ref<Object> beam = ShowEffect(source, center);
    beam->SetLocalScale({2.5f, 3.2f, 1});
    return Playing(beam, animation);
  };

  Borrowed warning = Playing(ShowTurned(VerticalBossSkillWarning, center, 90), "attack_area_center");
  co_await Seconds{Beat};
  Perform(*Boss, "skill_1").OnEvent(this, [] { PlaySound("WB_Laser"); });
  Borrowed charge = Playing(AttachEffect(BossLaserAnimFx, *Boss), "skill_1");
  co_await Seconds{Beat};
  warning.Release();
  co_await Seconds{Beat};
  charge.Release();

  Borrowed beam = showBeam(BossLaserFx, "laser"), shadow = showBeam(BossLaserShadowFx, "shadow");
  ShakeCamera(3, 2.2f);
  co_await Seconds{0.7f};
  for (int hit = 0; hit < 8; ++hit) {
    Scorch(*Boss, center, {12, 50}, 0.03, {0, -1}, 9);
    co_await Seconds{0.2f};
  }
  beam.Release();
  co_await Seconds{2.2f};
  shadow.Release();
  EndPattern();
}

Routine WorldBoss::BossShockWaveRoutine() {
  Boss->StopAI();
  const Borrowed wave = Playing(AttachEffect(BossShockWaveAnimFx, *Boss), "skill_3");
  Perform(*Boss, "skill_3");
  PlaySound("WB_Energy");
  const Vec3 center = PositionOf(*Boss) + FacingOf(*Boss) * 10 + Vec3(0, 1);
  co_await Seconds{Beat};

  ShakeCamera(4, 0.5f);
  for (int hit = 0; hit < 2; ++hit) {
    for (Player& victim : VictimsInBox(*Boss, center, {20, 6}, Skip::Unhurtable)) {
      AttachEffect(ShockWaveHitFx, victim, 0.5f);
      victim.AddDamage(0.1 * victim.EntireHP, 0, Boss, false, false);
      if (victim.ActionState != ActionState::Skill) victim.AddKnockBack(FacingOf(*Boss), 0.15f, 5);
    }
    co_await Seconds{0.15f};
  }
  EndPattern();
}

void WorldBoss::DestroyBossStool() {
  StartRoutine(DestroyBossStoolRoutine());
}

Routine WorldBoss::DestroyBossStoolRoutine() {
  constexpr float Reach = 12;
  Boss->BossStool->Set("off");
  co_await Seconds{0.3333f};
  Boss->BossStool->object->Hide();
  for (auto listed = MyTeamList.rbegin(); listed != MyTeamList.rend(); ++listed) {
    Player& unit = **listed;
    if (Distance(PositionOf(unit), PositionOf(*Boss)) >= Reach) continue;
    PushAway(unit, PositionOf(*Boss), 0.15f, 5);
    // No ShowStunned here: for a hero, AddStun shows the stars itself.
    if (!unit.IsFollower) Stun(unit, 1.5f);
  }
  Boss->StartAI();
}

void WorldBoss::ZoomInToBoss(Ref<Player> boss, Action clearAction) {
  PlaySound("BossClear");
  StartRoutine(HilightBossRoutine(boss, std::move(clearAction)));
}

Routine WorldBoss::HilightBossRoutine(Ref<Player> boss, Action clearAction) {
  // The close-up ends at the normal speed, whatever the fight ran at.
  Root::Instance()->SetTimeScale(1);
  CutIn cutIn;
  cutIn.TakeCamera(boss->object);
  cutIn.ZoomIn(0.7f);
  cutIn.SetTimeScale(0.25f);
  co_await RealSeconds{2.8f};
  co_await cutIn.ZoomOutAndResume();
  co_await Seconds{0.6f};
  clearAction.Run();
}

}  // namespace kestrune
