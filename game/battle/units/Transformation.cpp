#include "game/battle/units/Transformation.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/units/DissolveController.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/data/TransformationData.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(Transformation);

namespace {

constexpr Color Glow{0.7333f, 1, 0.8196f, 1};
constexpr float StepSeconds = 0.3f, FormSeconds = 8, Lift = 1.5f, BrightestGlow = 10;

Routine FadeGlow(Ref<Player> hero, float from, float to) {
  for (float elapsed = 0; elapsed < StepSeconds; elapsed += Time::Delta()) {
    hero->SetSkeletonEmission(Glow, std::lerp(from, to, elapsed / StepSeconds));
    co_await NextFrame{};
  }
  hero->SetSkeletonEmission(Glow, to);
}

void StartleOpponents(Player& hero) {
  for (Player& victim : VictimsInCircle(hero, PositionOf(hero), 10, Skip::OwnSide | Skip::Dead)) {
    PushAway(victim, PositionOf(hero), 1, 1, FacingOf(hero));
    victim.ActivateExclamationMark();
    Stun(victim, 1);
  }
}

void StandIdle(Player& hero) {
  hero.SkeletonAnim()->Set("idle", true);
  hero.ActionState = ActionState::Idle;
}

}  // namespace

bool Transformation::TransformPlayer() {
  const Root& root = *Root::Instance();
  const Ref<Player> hero = Get<Player>();
  const TransformationDataContainer* form =
      transformationData ? transformationData : root.TransformationData->GetData(root.UserData->CurrDragonIdx);
  if (!form || hero->IsDead() || hero->IsTransform || IsTransforming) return false;

  TransformCharacter->SetData(form->SkeletonData);
  hero->TransformSkill = {form->TransformSkill};
  AttackFx = form->AttackFx;
  Projectile = form->Projectile;
  StartRoutine(Change(hero));
  return true;
}

Routine Transformation::Change(Ref<Player> hero) {
  CamController& camera = *Root::Instance()->CamController;
  hero->Target = nullptr;
  IsTransforming = true;
  camera.SetDeadZone(0, 0);
  camera.ZoomIn(0.7f);
  StartleOpponents(*hero);
  StandIdle(*hero);
  co_await Flash();
  co_await FadeGlow(hero, 0, BrightestGlow);

  if (!hero->IsDead()) {
    SwitchForm(*hero, true);
    co_await FadeGlow(hero, BrightestGlow, 0);
    hero->SetSkeletonColor(NoOverlay);
    OnTransform();
    ShowEffect();
  }
  camera.ZoomOut();
  camera.SetDeadZone(0.15f, 0.15f);
  TransformField->object->Hide();
  IsTransforming = false;
  if (hero->IsTransform) co_await Revert(hero);
}

Routine Transformation::Revert(Ref<Player> hero) {
  co_await Seconds{FormSeconds};
  while (hero->ActionState == ActionState::Attack) co_await NextFrame{};
  while (hero->ActionState == ActionState::Skill) co_await NextFrame{};

  IsTransforming = true;
  co_await DissolveController::Dissolve(TransformCharacter, 0, 1, StepSeconds, true);
  SwitchForm(*hero, false);
  hero->SetSkeletonEmission({}, 0);
  hero->AttackRange = hero->OriginAttackRange;
  co_await hero->DissolveController->AppearWithTransformation(StepSeconds);
  OnDeform();
  IsTransforming = false;
  Root::Instance()->CamController->ZoomOut();
}

void Transformation::SwitchForm(Player& hero, bool transformed) {
  hero.SkeletonAnim()->Clear();
  ai::EndAttackFx(hero);
  hero.IsTransform = transformed;
  hero.NormalAnim->object->SetShown(!transformed);
  TransformCharacter->object->SetShown(transformed);
  TransformCharacter->Dissolve = 0;
  Tween::MoveY(object, object->WorldPosition().y + (transformed ? Lift : -Lift), StepSeconds);
  hero.ApplyPlayerBonusStat();
  StandIdle(hero);
}

void Transformation::DoDragonSkillDirection() {
  StartRoutine(DragonSkillDirection());
}

Routine Transformation::DragonSkillDirection() {
  co_await Flash();
  co_await Seconds{0.6f};
  ShowEffect();
  TransformField->object->Hide();
}

Routine Transformation::Flash() {
  const float opacity = TransformField->Color.a;
  Root::Instance()->SFXManager->PlaySFX("Transformsound", 0.7f);
  TransformField->object->Show();
  TransformField->Color = {1, 1, 1, opacity};
  co_await Seconds{0.06f};
  TransformField->Color = {0, 0, 0, opacity};
}

void Transformation::ShowEffect() {
  const Ref<Object> effect = Effect->Make(object);
  effect->SetSiblingIndex(0);
  effect->SetLocalPosition({0, 0.5f});
}

void Transformation::SetSkeletonColor(Color color) {
  TransformCharacter->Overlay = color;
}

void Transformation::SetSkeletonEmission(Color color, float power) {
  TransformCharacter->Emission = color.WithAlpha(std::clamp(power, 0.0f, 1.0f));
}

}  // namespace kestrune
