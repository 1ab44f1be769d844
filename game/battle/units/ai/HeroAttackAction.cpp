/*
 * Picks what a hero does in this tick and carries out its swings. Act rules out the cases in which
 * the hero cannot attack, then hands over to Cast or Swing. Swing only starts the animation and
 * hangs callbacks on it; Strike runs later from its events and either shoots, hits all around or
 * hits the one target. The count of swings and the delay between them are kept on the hero, so
 * they do not depend on which copy of the tree is running.
 */
#include "game/battle/units/ai/HeroAttackAction.h"

#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Projectile.h"
#include "game/battle/units/Transformation.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/state/UserData.h"

namespace kestrune::ai {

REGISTER(HeroAttackAction);

Node::State HeroAttackAction::Act(Player& hero) {
  constexpr int SwingsForSword = 2;
  if (hero.IsDead() || hero.IsStun()) return State::Failure;
  // A cast comes to its end, whatever has become of the target.
  if (hero.ActionState == ActionState::Skill) return State::Running;
  if (hero.Target && hero.Target->Invincible) return State::Failure;
  if (hero.IsSteered()) return State::Success;
  // The delay holds back the skills as well as the swing, and a resting hero succeeds even without
  // a target.
  if (hero.AttackDelay > 0) {
    hero.PlayLoop("idle");
    return State::Success;
  }
  if (!hero.Target || hero.Target->IsDead()) return State::Failure;

  // The figure of a transformed hero has none of the animations that these skills play.
  if (!hero.IsTransform) {
    // Two swings bring the stack to 2, and the next turn casts the sword. A hero without that
    // skill goes on to the class skill or another swing.
    if (hero.HeroAttackStack >= SwingsForSword && hero.DragonSwordSkill)
      return Cast(hero, &Player::UseDragonSwordSkill);
    if (hero.NormalSkillCoolTimes <= 0 && hero.HeroNormalSkill) return Cast(hero, &Player::UseHeroNormalSkill);
  }
  Swing(hero);
  return State::Success;
}

Node::State HeroAttackAction::Cast(Player& hero, void (Player::*use)()) {
  hero.ActionState = ActionState::Skill;
  // Either skill clears the count, so a class skill cast after one swing means two more swings
  // before the sword.
  hero.HeroAttackStack = 0;
  (hero.*use)();
  return State::Running;
}

void HeroAttackAction::Swing(Player& hero) const {
  // Counted from the start of the swing and not from its blows.
  hero.AttackDelay = hero.OriginAttackDelay;
  PlayedAnimation swing = hero.SkeletonAnim()->Set("attack");
  hero.ActionState = ActionState::Attack;
  hero.LookAtTargetPos(hero.Target->object->WorldPosition());
  // Swings of a transformed hero do not bring the sword skill nearer.
  if (!hero.IsTransform) ++hero.HeroAttackStack;
  ShowAttackFx(hero, SwingFx(hero));

  // The swing can outlast this copy of the tree, so the callback strikes through the authored
  // node, which also supplies the settings.
  swing.OnEvent(&hero, [hero = &hero, attack = static_cast<const HeroAttackAction*>(written)](std::string_view key) {
    PlaySwingSound(*hero, key);
    // A swing can have several events and the target may be gone after the first, so it is asked
    // for at each one.
    if (hero->Target) attack->Strike(*hero);
  });
  swing.OnEnd(&hero, [hero = &hero] { EndAttackFx(*hero); });
  swing.OnComplete(&hero, [hero = &hero] {
    // A hero that died during the swing must not be put back into its idle animation.
    if (hero->IsDead()) return;
    hero->SkeletonAnim()->Set("idle", true);
    hero->ActionState = ActionState::Idle;
  });
}

Ref<Template> HeroAttackAction::SwingFx(const Player& hero) {
  const Root& root = *Root::Instance();
  if (hero.IsTransform) return hero.Get<Transformation>()->AttackFx;
  const HeroClass savedClass = root.UserData->HeroClass;
  if (savedClass <= HeroClass::Adventurer) return AttackFxOf(hero);
  return root.AttackFxLoader->GetClassFx(int(hero.IsLocalPlayer ? savedClass : hero.HeroClass));
}

void HeroAttackAction::PlaySwingSound(const Player& hero, std::string_view key) {
  const Root& root = *Root::Instance();
  const int dragon = root.UserData->CurrDragonIdx;
  std::string_view sound;
  if (!hero.IsTransform)
    sound = key == "1" ? "FirstSwing" : key == "2" ? "SecondSwing" : "";
  else
    sound = dragon == 1 && key == "1" ? "Trans2Attack" : dragon == 0 && key == "damage" ? "Trans1Attack" : "";
  if (!sound.empty()) root.SFXManager->PlaySFX(sound, 0.7f);
}

void HeroAttackAction::Strike(Player& hero) const {
  constexpr float PushSeconds = 0.5f;
  const Ref<Player> target = hero.Target;
  // A shot leaves out the range check and the stun and knockback settings below.
  if (const Ref<Template> shot = ShotOf(hero)) return Shoot(hero, shot, 0);
  // The hero stops at the side of a giant, from where its centre is out of range.
  const bool reachesSide = IsWithin(hero, GetNearestTargetHitPosition(hero, *target), hero.AttackRange);
  if (MultipleAttack) {
    const Blow blow{StunAttack && KnockBackAttack, KnockBackAttack, StunTime, 1.5f, PushSeconds, HitFxOf(hero)};
    // The target is handed over separately when its side is in reach, as its centre may lie too
    // far away.
    blow.StrikeAround(hero, true, reachesSide ? target.Get() : nullptr);
  } else if (reachesSide || IsWithin(hero, target->object->WorldPosition(), hero.AttackRange)) {
    const Vec3 away = (target->object->WorldPosition() - hero.object->WorldPosition()).Normalized();
    // A single blow can push but does not stun: StunAttack and HitFx are used only by the blow all
    // around.
    if (KnockBackAttack) target->AddKnockBack(away, PushSeconds, 1);
    Hit(*target, hero);
  }
}

void HeroAttackAction::Shoot(Player& hero, Ref<Template> shot, float height) {
  const Ref<Projectile> projectile = PoolManager::Instance()->GetObject<Projectile>(shot, BattleObject());
  projectile->object->SetWorldPosition(hero.object->WorldPosition() + Vec3(0, height));
  projectile->SetTarget(hero.Target, RollDamage(hero), &hero);
}

Ref<Template> HeroAttackAction::ShotOf(const Player& hero) {
  // The form's own projectile comes first; a form without one falls back to that of the hero.
  if (hero.IsTransform && hero.Get<Transformation>()->HasProjectile()) return hero.Get<Transformation>()->Projectile;
  return hero.HasProjectile() ? Root::Instance()->AttackFxLoader->GetProjectile(hero.RData->ProjectileID) : nullptr;
}

Ref<Template> HeroAttackAction::HitFxOf(const Player& hero) const {
  const Root& root = *Root::Instance();
  // The form's effect only replaces one that is set on the node: with no HitFx there is none,
  // transformed or not. A form without its own effect keeps the node's.
  if (!HitFx || !hero.IsTransform) return HitFx;
  const TransformationDataContainer* form = root.TransformationData->GetData(root.UserData->CurrDragonIdx);
  return form && form->HitFx ? form->HitFx : HitFx;
}

}  // namespace kestrune::ai
