#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/navigation/NavAgent.h"
#include "engine/scene/Held.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/rules/ArenaBonus.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

constexpr float MostCRI = 95, MostAvoidance = 70;

// In the order of StatType.
constexpr float UnitState::* Buffs[] = {
    &UnitState::AtkBuff,           &UnitState::HPBuff,        &UnitState::DEFBuff,
    &UnitState::CriBuff,           &UnitState::CriDmgBuff,    &UnitState::BossDmgBuff,
    &UnitState::SkillDmgBuff,      &UnitState::EvasionBuff,   &UnitState::AccuracyBuff,
    &UnitState::SkillCoolDownBuff, &UnitState::DragonATKBuff, &UnitState::DragonHPBuff,
    &UnitState::DragonDEFBuff,     &UnitState::PATKBuff,      &UnitState::PHPBuff,
    &UnitState::PDEFBuff,          &UnitState::PCRIDMGBuff,   &UnitState::PSKILLDMGBuff,
    &UnitState::PEVASIONBuff,      &UnitState::PACCURACYBuff};

bool IsStat(StatType type) {
  return int(type) >= 0 && int(type) < int(std::size(Buffs));
}

// A unit without health would never die.
double AsHealth(double value) {
  return std::isfinite(value) ? std::max(value, 1.0) : 1;
}

// What comes from other players may be anything.
template <class Number>
Number AsStat(Number value) {
  return std::isfinite(value) && value > 0 ? value : 0;
}

}  // namespace

void Player::TakeRow(const CharacterData& cData) {
  const Root& root = *Root::Instance();
  blink = false;
  // A hero that gains a level while it falls is alive again, and can die again.
  deathHandled = false;
  CData = &cData;
  RData = root.GameData->GetTableDataByID<CharacterResourceData>(cData.ID);
  PlType = cData.PlayerType;
  AttackRange = OriginAttackRange = cData.ATKRANGE;
  OriginAttackDelay = cData.AttackDelay;
  CharacterSize = cData.CharacterSize;
  MoveSpeed = OriginMoveSpeed = cData.MoveSpeed;
  if (NavMeshAgent) NavMeshAgent->Speed = MoveSpeed;
  if (!LooksLikeItsRow || !RData) return;
  const Ref<SkeletonData> figure = root.SkeletonLoader->GetSkeletonData(RData->SkeletonID);
  if (figure != NormalAnim->Data) UpdateSkeletonDataAsset(figure);
}

void Player::InitPlayerData(const CharacterData& cData, int level) {
  TakeRow(cData);
  CharacterLevel = level;
  const int above = level - 1;
  MaxAtkPower = MinAtkPower = cData.ATK + cData.ATKMOD * above;
  HP = EntireHP = AsHealth(cData.HP + cData.HPMOD * above);
  DEF = cData.DEF + cData.DEFMOD * above;
  CRI = cData.CRI;
  CRIDmg = float(Root::Instance()->DefaultCriDmg);
  Accuracy = cData.Accuracy;
  Avoidance = cData.Avoidance;

  if (IsLocalFollower) MaxAtkPower = MinAtkPower *= 1 + Root::Instance()->GetTempleBonusCoworkerDmgStat() / 100;
  if (IsFollower) MoveSpeed = FollowTarget->MoveSpeed;
  if (NavMeshAgent) {
    if (IsFollower || IsNoneMovable() || cData.AttackType == AttackType::Explodes) NavMeshAgent->Avoids = false;
    if (IsFollower) NavMeshAgent->SetEnabled(false);
    NavMeshAgent->Presses = IsHero;
  }
  ApplyPlayerBonusStat();
  ApplyDragonBonusStat();
  if (IsDragon) HP = EntireHP;
  if (HealthBar) HealthBar->InitBar(*this);
  addSpeech = false;
}

void Player::UpdatePlayerData(int level) {
  InitPlayerData(*CData, level);
}

void Player::TakeReceivedStats(const StatData& stats, const CharacterData& cData) {
  TakeRow(cData);
  MaxAtkPower = MinAtkPower = AsStat(stats.MaxAtkPower);
  HP = EntireHP = AsHealth(stats.EntireHP);
  DEF = AsStat(stats.DEF);
  CRI = AsStat(stats.CRI);
  CRIDmg = ReceivedCRIDmg;
  Accuracy = AsStat(stats.Accuracy);
  Avoidance = AsStat(stats.Avoidance);
  if (HealthBar) HealthBar->InitBar(*this);
}

void Player::InitPVPPlayerData(const PVPPlayerData& pData, const CharacterData& cData) {
  TakeReceivedStats(pData.CharacterStatData, cData);
  SkillDmg = AsStat(pData.CharacterStatData.SkillDmg);
  CRI = std::min(CRI, MostCRI);
  Avoidance = std::min(Avoidance, MostAvoidance);
}

void Player::InitPVPDragonData(const PVPPlayerData& pData, const CharacterData& cData) {
  TakeReceivedStats(pData.DragonStatData, cData);
}

void Player::ApplyPlayerBonusStat() {
  if (!IsHero || IsEnemy) return;
  Root& root = *Root::Instance();
  const auto share = [this](StatType type) { return (GetDishBuff(type) + GetTimeBuff(type)) * 0.01f + 1; };
  const auto plus = [this](StatType type, double own) { return GetDishBuff(type) + float(own) + GetTimeBuff(type); };
  const double health = HP / AsHealth(EntireHP);

  // The GetHero functions already contain the arena bonuses PATK, PHP, PDEF, CRI and CRIDMG. What they lack is added.
  using ArenaBonus::Flat, ArenaBonus::Now;
  OriginMoveSpeed = MoveSpeed = float(root.GetHeroMoveSpeed());
  MinAtkPower = MaxAtkPower = (root.GetHeroAtk() + Now(Flat::ATK)) * share(StatType::ATK);
  EntireHP = AsHealth((root.GetHeroHP() + Now(Flat::HP)) * share(StatType::HP));
  DEF = (root.GetHeroDEF() + Now(Flat::DEF)) * share(StatType::DEF);
  CRI = std::min(plus(StatType::CRI, root.GetHeroCRI()), MostCRI);
  CRIDmg = plus(StatType::CRIDMG, root.GetHeroCriDmg() + Now(StatType::PCRIDMG));
  Accuracy = plus(StatType::ACCURACY, root.GetHeroAccuracy() + Now(StatType::PACCURACY));
  Avoidance = std::min(plus(StatType::EVASION, root.GetHeroAvoidance() + Now(StatType::PEVASION)), MostAvoidance);
  SkillDmg = plus(StatType::SKILLDMG, root.GetHeroBonusSkillDmg() + Now(StatType::PSKILLDMG));
  HP = health * EntireHP;

  if (IsTransform) {
    MinAtkPower = MaxAtkPower *= 1.5;
    DEF *= 2;
    CRI *= 5;
  }
  MaxAtkPower *= GiantFactor;
}

void Player::ApplyDragonBonusStat() {
  if (!IsDragon) return;
  Root& root = *Root::Instance();
  const int above = root.UserData->DragonLevel - 1;
  const auto trained = [&](DragonTrainingStat stat) { return root.GetTrainedDragonStat(stat, -1); };
  const auto relics = [&](RelicType type) { return root.GetDragonStatPercentFromRelic(type); };
  const auto share = [&](RelicType type, float buff) { return (relics(type) + buff) * 0.01f + 1; };

  MaxAtkPower =
      (CData->ATK + CData->ATKMOD * above + trained(DragonTrainingStat::ATK)) * share(RelicType::ATK, DragonATKBuff);
  EntireHP = AsHealth((CData->HP + CData->HPMOD * above + trained(DragonTrainingStat::HP)) *
                      share(RelicType::HP, DragonHPBuff));
  DEF = (CData->DEF + CData->DEFMOD * above + trained(DragonTrainingStat::DEF)) * share(RelicType::DEF, DragonDEFBuff);
  CRI = CData->CRI + CData->CRIMOD * float(above) + trained(DragonTrainingStat::CRI) + relics(RelicType::CRI);
  CRIDmg = float(root.DefaultCriDmg) + trained(DragonTrainingStat::CRIDMG) + relics(RelicType::CRIDMG);
  Accuracy = CData->Accuracy + trained(DragonTrainingStat::Accuracy) + relics(RelicType::Accuracy);
  Avoidance = CData->Avoidance + trained(DragonTrainingStat::Evasion) + relics(RelicType::Evasion);
  MoveSpeed = CData->MoveSpeed;
}

float Player::GetDishBuff(StatType type) const {
  const StageManager* stage = StageManager::Instance();
  const DishData* dish = stage ? stage->usedDish : nullptr;
  return dish && dish->StatType == type ? dish->Stat : 0;
}

float Player::GetTimeBuff(StatType type) const {
  return IsStat(type) ? this->*Buffs[int(type)] : 0;
}

void Player::AddTimeBuff(int buffKey, StatType statType, float buff, float duration, Object* above) {
  if (IsStat(statType)) this->*Buffs[int(statType)] += buff;
  ApplyPlayerBonusStat();
  ApplyDragonBonusStat();
  AddBuffText(fmt::format("{}<color=#79FF57>{}{}%</color>", Root::Instance()->GameData->LocalizedText(buffKey),
                          buff > 0 ? "+" : "", buff),
              above);
  StartRoutine(EndBuff(statType, buff, duration));
}

Routine Player::EndBuff(StatType statType, float buff, float duration) {
  co_await Seconds{duration};
  if (IsStat(statType)) this->*Buffs[int(statType)] -= buff;
}

}  // namespace kestrune
