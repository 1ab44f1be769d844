/*
 * Takes health from a unit and gives it back. Hits go through AddDamage: it turns away units that
 * cannot be hurt, settles miss and critical, scales the amount and lowers HP. Only then do the
 * bars, the number, the crystal and the boss score follow, and a unit left without health goes on
 * to Fall.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/DamageRules.h"
#include "game/battle/units/HealthBar.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

namespace kestrune {

using namespace DamageRules;

namespace {

// One of the two heroes of the arena has fallen: the other takes no harm any more.
bool HasWonMatch(const Player& unit, const StageManager& stage) {
  // A hero that is not there counts as fallen too.
  const auto isOut = [](const Ref<Player>& hero) { return !hero || hero->IsDead(); };
  return (stage.PVPHero == &unit && isOut(stage.Hero)) || (stage.Hero == &unit && isOut(stage.PVPHero));
}

}  // namespace

void Player::AddDamage(double damage, float criPercent, Ref<Player> instigator, bool playSfx, bool selfKill) {
  if (IsDead() || IsTransform || Invincible || IsFollower) return;
  StageManager& stage = *StageManager::Instance();

  // A shielded hit goes on with 0 instead of returning, so the sound, the choice of a target and
  // the flash still happen.
  if (IsShield()) damage = 0;
  if (instigator) {
    // Accuracy 90 against avoidance 20 gives a chance of 70: a roll of 85 misses, a roll of 70
    // still hits. From 100 up no roll is made.
    const float chance = instigator->Accuracy - Avoidance;
    if (chance < 100 && chance < RollPercent()) damage = 0;
    // A unit that already has a target keeps it. A hit by a follower is answered by going for its
    // leader.
    if (!Target && instigator->IsEnemy != IsEnemy)
      Target = instigator->IsFollower ? instigator->FollowTarget : instigator;
  }
  if (playSfx) Root::Instance()->SFXManager->PlaySFX("All_Hit", 3);
  const bool isCritical = criPercent >= RollPercent();
  if (isCritical) damage = Critical(*this, instigator, damage);
  if (IsBoss && instigator && instigator == stage.Hero) damage *= BossFactor(*instigator);

  double power = PowerAgainst(*this, damage);
  if (stage.IsPVP) {
    if (HasWonMatch(*this, stage) && !selfKill) return;
    power = InArena(*this, power);
  }
  // A self-kill must use up all HP, whatever the rules above made of the damage: with HP 1 and
  // power 0.3 it takes 1.
  if (selfKill) power = std::max(power, HP);
  HP -= power;

  if (stage.IsPVP) {
    StageUI& overlay = *Root::Instance()->HUD->StageUI;
    if (stage.Hero == this) overlay.SetPVPMyHPFraction(this);
    if (stage.PVPHero == this) overlay.SetPVPEnemyHPFraction(this);
  }
  if (!selfKill) AddDamageText(ToInt64(power), TakeNumberColor(*this, isCritical));
  // Has to come before the IsDead test below: a hit that empties the crystal can be lifted to 40
  // percent here.
  if (const Ref<StageSection> section = stage.CurrentSection(); section && section->Crystal == this && !selfKill)
    OnCrystalHit();
  if (IsBoss) CountBossDamage(power);
  ShowHealth();
  // FlashRoutine holds blink until it ends, so quick hits do not stack their flashes.
  if (!blink) StartRoutine(FlashRoutine());
  if (IsDead()) Fall();
}

void Player::AddDamageText(std::int64_t power, Color color) {
  constexpr int MissText = 100960, CriticalText = 103001;
  const Root& root = *Root::Instance();
  if (root.disableDamageText) return;
  const StageManager& stage = *StageManager::Instance();
  // The colour alone tells a critical hit; passed in another colour, it is shown as an ordinary
  // one.
  const bool isCritical = color == CriticalColor;
  const Ref<Template> kind = IsLocalPlayer ? stage.HeroTextEffectPrefab
                             : isCritical  ? stage.CriTextEffectPrefab
                                           : stage.TextEffectPrefab;
  const Vec3 offset{Random::Between(-1.0f, 1.0f), Random::Between(2.0f, 3.0f)};
  // Whole amounts below 1 show the miss text, even if the hit was not dodged.
  if (power < 1) {
    ShowText(kind, offset, root.GameData->LocalizedText(MissText), color)->SetLocalScale(1.25f);
    return;
  }
  fmt::memory_buffer text;
  if (isCritical) fmt::format_to(fmt::appender(text), "{} ", root.GameData->LocalizedText(CriticalText));
  fmt::format_to(fmt::appender(text), "{}", power);
  ShowText(kind, offset, {text.data(), text.size()}, isCritical ? NormalColor : color);
}

// Below half of its health a crystal calls the next wave, once, and is invincible until all other enemies have gone.
void Player::OnCrystalHit() {
  ShakeCrystal(*this);
  // With EntireHP 1000, a hit that leaves 499, or even less than nothing, puts HP at 400; one that
  // leaves 500 changes nothing.
  if (HP >= EntireHP * 0.5 || PlayerSection->spawnWave > 1) return;
  Invincible = true;
  HP = EntireHP * 0.4;
  SkeletonAnim()->Set("change_red");
  SkeletonAnim()->Queue("idle_red", true);
  PlayerSection->SpawnEnemy();
}

void Player::CountBossDamage(double power) {
  StageManager& stage = *StageManager::Instance();
  StageUI& overlay = *Root::Instance()->HUD->StageUI;
  const Ref<StageSection> section = stage.CurrentSection();
  // Several bosses share one bar until a single one is left, which then shows its own health: 600
  // of 1000 reads 0.6, not a share of the total.
  if (!section || section->Boss.size() <= 1)
    overlay.SetBossHealthFraction(this);
  else if (const Ref<Player> last = section->GetAliveBossCount() == 1 ? stage.GetAliveBoss() : nullptr)
    overlay.SetBossHealthFraction(float(last->HP / last->EntireHP));
  else
    overlay.SetBossHealthFraction(float(section->GetAllBossCurrentHP() / section->GetAllBossFullHP()));

  if (!stage.IsGuildDungeon && !stage.IsGuildBoss) return;
  stage.GuildDungeonDamage += power;
  if (stage.IsGuildDungeon)
    overlay.UpdateMyGuildDungeonScore(power);
  else
    overlay.UpdateMyGuildBossScore(power);
}

void Player::AddHeal(std::int64_t healAmount, Ref<Player>) {
  if (IsDead()) return;
  // Healing 300 at 900 of 1000 stops at 1000.
  HP = std::min(HP + healAmount, EntireHP);
  ShowHealth();
}

void Player::ShowHealth() {
  if (HealthBar) HealthBar->UpdateHealthBar(HP);
}

}  // namespace kestrune
