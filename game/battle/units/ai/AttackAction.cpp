#include "engine/base/Random.h"
#include "engine/scene/Held.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/Projectile.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/data/CharacterId.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/hud/HUD.h"

namespace kestrune::ai {

// The attack of every unit but the player's own hero. A swing is one play of the "attack" animation; each of its event
// keys is a blow. Followers give their buffs in its place, dragons their skill after three attacks.
class AttackAction : public UnitAction {
  NODE(AttackAction);

 public:
  FIELD(bool, StunAttack, false);
  FIELD(bool, KnockBackAttack, false);
  FIELD(bool, MultipleAttack, false);
  FIELD(bool, RandomAttackDelay, false);
  FIELD(float, StumTime, 0.2f);
  FIELD(float, KnockbackAttackPower, 1.5f);
  FIELD(float, KnockbackAttackTime, 0.5f);
  OPTIONAL_FIELD(Ref<Template>, HitFx);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun()) return State::Failure;
    if (unit.Target && unit.Target->Invincible) return State::Failure;
    if (unit.HasLostLeader()) return State::Failure;
    if (unit.IsDragon && unit.ActionState == ActionState::Skill) return State::Running;
    if (unit.IsSteered()) return State::Success;
    if (unit.AttackDelay > 0) {
      unit.PlayLoop("idle");
      if (!unit.Target || unit.Target->IsDead()) unit.ActionState = ActionState::Idle;
      return State::Success;
    }
    if (!unit.Target) return State::Failure;
    if (unit.IsFollower && !unit.IsDragon && unit.FollowerBuffCoolDown <= 0 && GiveBuff(unit)) return State::Running;
    constexpr int AttacksForSkill = 3;
    if (unit.IsDragon && unit.DragonAttackStack >= AttacksForSkill && UseDragonSkill(unit)) return State::Running;
    Swing(unit);
    return State::Success;
  }

  // --- Instead of an attack

  // False for a follower that is no coworker, such as a summoned one.
  static bool GiveBuff(Player& unit) {
    const CoworkerData* row = Root::Instance()->GameData->GetTableDataByID<CoworkerData>(unit.CoworkerID);
    if (!row) return false;
    unit.FollowerBuffCoolDown = row->BuffCoolDown;
    const bool forDragon = row->BuffType >= StatType::DragonATK && row->BuffType <= StatType::DragonDEF;
    const Ref<Player> buffed =
        forDragon ? StageManager::Instance()->GetFollower(0, unit.FollowTarget) : unit.FollowTarget;
    if (buffed && (!forDragon || buffed->IsDragon))
      buffed->AddTimeBuff(row->BuffKey, row->BuffType, row->BuffValue, row->BuffCoolDown, unit.object);
    return true;
  }

  // On the player's side the skill has a button, which is pressed here if it is set to automatic.
  static bool UseDragonSkill(Player& unit) {
    const StageManager& stage = *StageManager::Instance();
    if (stage.IsPVP || stage.IsTower) {
      unit.DragonAttackStack = 0;
      unit.UseTransformSkill(0);
      return true;
    }
    const HUD& hud = *Root::Instance()->HUD;
    if (hud.AutoDragonSkill && hud.DragonSkillButton && hud.DragonSkillButton->Interactable) {
      hud.DragonSkillButton->Press();
      return true;
    }
    unit.DragonAttackStack = 0;
    return false;
  }

  // --- The swing

  void Swing(Player& unit) const {
    unit.AttackDelay = unit.OriginAttackDelay + (RandomAttackDelay ? Random::Between(0.0f, 1.0f) : 0);
    PlayedAnimation swing = unit.SkeletonAnim()->Set("attack");
    if (unit.CData->ID == CharacterId::GoblinKing) Root::Instance()->SFXManager->PlaySFX("goblin_attack", 0.7f);
    unit.ActionState = ActionState::Attack;
    if (unit.IsDragon) ++unit.DragonAttackStack;
    unit.LookAtTargetPos(unit.Target->object->WorldPosition());
    ShowAttackFx(unit, AttackFxOf(unit));

    swing.OnEvent(&unit, [unit = &unit, attack = static_cast<const AttackAction*>(written)] { attack->Strike(*unit); });
    RestAfter(swing, unit);
  }

  void Strike(Player& unit) const {
    if (unit.CData->ID != CharacterId::GoblinKing) unit.PlayHitSound();
    if (!unit.Target) return;
    if (unit.CData->AttackType == AttackType::ShootsCrosswise) return ShootCrosswise(unit);
    if (unit.HasProjectile()) return Shoot(unit);

    const Blow blow{StunAttack, KnockBackAttack, StumTime, KnockbackAttackPower, KnockbackAttackTime, HitFx};
    blow.Land(unit, MultipleAttack);
  }

  // --- Shots

  static void Shoot(Player& unit) {
    constexpr float Mouth = 1.6f;
    const bool fromAbove = unit.IsDragon && unit.CData->ID != CharacterId::FirstDragon;
    TakeShot(unit, unit.object->WorldPosition() + Vec3(0, fromAbove ? Mouth : 0))
        .SetTarget(unit.Target, RollDamage(unit), &unit);
  }

  static void ShootCrosswise(Player& unit) {
    const Vec3 place = unit.object->WorldPosition();
    if (unit.CData->ID == CharacterId::CrossbowGuard)
      return TakeShot(unit, place).SetDir(&unit, RollDamage(unit), place + Vec3(-0.1f, 0), 0);
    ShootFourWays(unit);
  }
};
REGISTER(AttackAction);

}  // namespace kestrune::ai
