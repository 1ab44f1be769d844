/*
 * Runs a summon in a fixed order: hold the field still, pull the enemies in, let the subclass
 * present its show, and strike. Subclasses change only Announce and Present, as the routine itself
 * is final. The holds on camera, stick, overlay and units are locals of that routine, so they last
 * until it ends, except the enemies' invincibility, which is given up just before the blow.
 */
#include "game/skills/hero/summons/SummonSkill.h"

#include "engine/draw/Camera.h"
#include "engine/tween/Tween.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/skills/kit/Binding.h"
#include "game/skills/kit/CameraMoves.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Rosters.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(SummonSkill);

namespace {

bool IsCrystal(const Player& unit) {
  return unit.PlType == PlayerType::Crystal;
}

// Remembers whether the overlay was shown, so one that was already hidden stays hidden afterwards.
Finally HideOverlay() {
  const Ref<Object> overlay = Root::Instance()->HUD->StageUI->object;
  const bool wasShown = overlay->IsShown();
  overlay->Hide();
  return Finally([overlay, wasShown] {
    if (overlay && wasShown) overlay->Show();
  });
}

// The jump aims at the unit's own place and the last step returns to the scale read here, so the
// unit ends as it began.
void Toss(Player& unit) {
  const Vec3 scale = unit.object->LocalScale();
  Tween::Sequence()
      .Append(Tween::Scale(&unit, scale * 1.4f, 0.6f).Ease(Ease::OutQuint))
      .Join(Tween::ShakeTurn(&unit, 0.6f, 90).Ease(Ease::OutQuint))
      .Join(Tween::Jump(&unit, PositionOf(unit), 6.5f, 0.8f).Ease(Ease::OutQuint))
      .Append(Tween::Scale(&unit, scale, 0.2f).Ease(Ease::OutQuint));
}

}  // namespace

Routine SummonSkill::SkillRoutine(Player& caster) const {
  const StageManager* stage = StageManager::Instance();
  // Without a running section there are no enemies to summon against, so the cast ends before
  // anything is held.
  if (!stage || !stage->CurrentSection()) co_return ReturnToIdle(caster, false);

  Root::Instance()->CamController->SetDeadZone(0, 0);
  const Finally camera(EndCloseUp), invincible = HoldFlag(caster, &Player::Invincible), stick = HoldStick();
  const Finally overlay = HideOverlay();
  Binding frozen(Snapshot(stage->myTeamList), Skip::Nobody);
  frozen.Bind(caster);
  std::vector<Finally> spared;
  for (const Ref<Player>& enemy : SectionEnemies()) {
    if (!enemy) continue;
    spared.push_back(HoldFlag(*enemy, &Player::Invincible));
    // A crystal is made invincible like the others but is not bound.
    if (!IsCrystal(*enemy)) frozen.Bind(*enemy);
  }
  ShowEffect(GatheringObj, PositionOf(caster))->SetLocalScale({1, 1.5f, 1});
  Announce();

  co_await Pull(caster);
  co_await Present(caster);
  // Has to come before Blow, which needs the enemies open to damage.
  spared.clear();
  Blow(caster);
  co_await Seconds{AfterBlowSeconds};
}

Routine SummonSkill::Pull(Player& caster) {
  for (float elapsed = 0; elapsed < 0.5f;) {
    elapsed += Time::Delta();
    // Enemies nearer than 3.5 stay where they are, so the crowd does not end up on top of the
    // caster. The list is read anew each frame.
    for (const Ref<Player>& enemy : SectionEnemies())
      if (enemy && !enemy->IsNoneMovable() && DistanceBetween(*enemy, caster) > 3.5f)
        enemy->StepTo(PositionOf(caster), enemy->MoveSpeed * 2);
    co_await NextFrame{};
  }
}

void SummonSkill::Blow(Player& caster) {
  // Each death changes the section's list.
  for (const SameUnit& listed : Snapshot(SectionEnemies())) {
    Player* enemy = listed.Get();
    if (!enemy) continue;
    if (!enemy->IsNoneMovable()) Toss(*enemy);
    // Also clears an invincibility that the enemy had from elsewhere.
    enemy->Invincible = false;
    // Of 1000 whole health, a common enemy is dealt 1200 and a boss 700. Crystals take nothing.
    if (!IsCrystal(*enemy)) enemy->AddDamage(enemy->EntireHP * (enemy->IsBoss ? 0.7 : 1.2), 0, &caster, false, false);
  }
}

Ref<Object> SummonSkill::ShowCutIn() const {
  return ShowEffect(AnimObj, Camera::OfWorld()->ViewportToWorld({0.5f, 0.5f}));
}

}  // namespace kestrune
