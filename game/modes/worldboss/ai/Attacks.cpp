#include <algorithm>

#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/ai/BuffAction.h"
#include "game/battle/units/ai/HeroAttackAction.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"

// How the units of the fight with the world boss strike and heal.

namespace kestrune::ai {

namespace {

constexpr float PushSeconds = 0.5f, CrowdPush = 1.5f, SinglePush = 1, DragonMouth = 1.6f;

}  // namespace

// The attack of the boss, its companions and the dragons. Each event key of the swing is a blow.
class WBAttackAction : public UnitAction {
  NODE(WBAttackAction);

 public:
  FIELD(bool, StunAttack, false);
  FIELD(bool, KnockBackAttack, false);
  FIELD(bool, MultipleAttack, false);
  FIELD(bool, RandomAttackDelay, false);
  FIELD(float, StumTime, 0.2f);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 private:
  static bool Explodes(const Player& unit) { return unit.CData->AttackType == AttackType::Explodes; }

  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun() || unit.HasLostLeader()) return State::Failure;
    if (unit.Target && unit.Target->Invincible) return State::Failure;
    if (unit.IsSteered()) return State::Success;
    if (unit.AttackDelay > 0) {
      unit.PlayLoop("idle");
      unit.ActionState = ActionState::Idle;
      return State::Success;
    }
    if (!unit.Target) return State::Failure;
    Swing(unit);
    return State::Success;
  }

  void Swing(Player& unit) const {
    if (Explodes(unit)) unit.Invincible = true;
    unit.AttackDelay = unit.OriginAttackDelay + (RandomAttackDelay ? Random::Between(0.0f, 1.0f) : 0);
    PlayedAnimation swing = unit.SkeletonAnim()->Set("attack");
    if (unit.CData->ID == CharacterId::GoblinKing) PlaySound("goblin_attack");
    unit.ActionState = ActionState::Attack;
    unit.LookAtTargetPos(PositionOf(*unit.Target));
    if (unit.CData->AttackType == AttackType::Strikes) ShowAttackFx(unit, AttackFxOf(unit));
    swing.OnEvent(&unit, [&unit, attack = static_cast<const WBAttackAction*>(written)] { attack->Strike(unit); });
    RestAfter(swing, unit);
  }

  void Strike(Player& unit) const {
    if (unit.CData->ID != CharacterId::GoblinKing) unit.PlayHitSound();
    if (!unit.Target) return;
    if (unit.CData->AttackType == AttackType::ShootsCrosswise) return ShootFourWays(unit);
    if (unit.HasProjectile()) return Shoot(unit);

    const float push = MultipleAttack || Explodes(unit) ? CrowdPush : SinglePush;
    const Blow blow{StunAttack, KnockBackAttack, StumTime, push, PushSeconds, HitFx, 1, std::max(unit.MaxAttack, 1)};
    blow.Land(unit, MultipleAttack);
    // One that has blown itself up must not shield the boss any longer.
    if (Explodes(unit) && unit.IsEnemy) WorldBoss::Instance()->OnEnemyDieEvent(&unit);
  }

  static void Shoot(Player& unit) {
    const float height = unit.IsDragon ? (unit.CData->ID == CharacterId::FirstDragon ? 0 : DragonMouth)
                         : unit.IsBoss ? 6
                                       : 0.5f;
    Projectile& shot = TakeShot(unit, PositionOf(unit) + Vec3(0, height));
    if (unit.IsBoss) {
      shot.SetKnockbackPower(0.1f, 2.7f);
      PlaySound("WB_Attack");
    }
    shot.SetTarget(unit.Target, RollDamage(unit), &unit);
  }
};
REGISTER(WBAttackAction);

// The hero attacks as in other battles, but reaches farther.
class WBHeroAttackAction : public HeroAttackAction {
  NODE(WBHeroAttackAction);

 private:
  void Strike(Player& hero) const override {
    constexpr float Reach = 1.7f;
    if (const Ref<Template> shot = ShotOf(hero)) return Shoot(hero, shot, hero.IsTransform ? DragonMouth : 0);
    const float push = MultipleAttack ? CrowdPush : SinglePush;
    const Blow blow{StunAttack && KnockBackAttack, KnockBackAttack, StunTime, push, PushSeconds, HitFx, Reach,
                    std::max(hero.MaxAttack, 1)};
    if (MultipleAttack) return blow.StrikeAround(hero, true);
    Player& target = *hero.Target;
    if (!IsWithin(hero, PositionOf(target), Reach * hero.AttackRange)) return;
    if (KnockBackAttack) blow.Push(target, hero);
    Hit(target, hero);
  }
};
REGISTER(WBHeroAttackAction);

// Healing is the same here: Player::IsSteered already asks the stick of this fight.
class WBBuffAction : public BuffAction {
  NODE(WBBuffAction);
};
REGISTER(WBBuffAction);

}  // namespace kestrune::ai
