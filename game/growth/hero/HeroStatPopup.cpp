/*
 * Shows a list of hero stats as text, for the player's own hero or for someone else's. Both
 * Initialize overloads end in UpdateStat and UpdateDragonstat; the own one gathers its numbers
 * from Root, the other is handed them. The stats travel as a plain list, so a value's position is
 * its only label and both sides must agree on it.
 */
#include "game/growth/hero/HeroStatPopup.h"

#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/StatType.h"
#include "game/growth/StatTexts.h"
#include "game/growth/dragons/DragonStats.h"
#include "game/rules/ArenaBonus.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(HeroStatPopup);

void HeroStatPopup::Initialize() {
  BindUIEventListener();
  const Root& root = *Root::Instance();
  const auto arena = [&](StatType stat) { return double(root.GetHeroPVPStat(stat)); };
  // UpdateStat reads this list by index, so the order is fixed: attack is 0, boss damage 5, skill
  // damage 6, and the arena values run from 9 to 14. A value inserted in the middle would shift
  // all later ones to the wrong labels.
  UpdateStat({root.GetHeroAtk(), root.GetHeroHP(), root.GetHeroDEF(), root.GetHeroCRI(), root.GetHeroCriDmg(),
              root.GetBonusBossDamagePercent(), root.GetHeroBonusSkillDmg(), root.GetHeroAvoidance(),
              root.GetHeroAccuracy(), arena(StatType::PATK), arena(StatType::PHP), arena(StatType::PDEF),
              arena(StatType::PCRIDMG), arena(StatType::PSKILLDMG), arena(StatType::PEVASION)},
             true);
  PVPATK_NORMAL->SetText(NumberText(ArenaBonus::Trained(ArenaBonus::Flat::ATK)));
  PVPHP_NORMAL->SetText(NumberText(ArenaBonus::Trained(ArenaBonus::Flat::HP)));
  PVPDEF_NORMAL->SetText(NumberText(ArenaBonus::Trained(ArenaBonus::Flat::DEF)));
  UpdateDragonstat(DragonStats::Trained());
}

void HeroStatPopup::Initialize(const std::vector<double>& stats, const DragonStats& dragon) {
  BindUIEventListener();
  UpdateStat(stats, false);
  UpdateDragonstat(dragon);
}

void HeroStatPopup::UpdateStat(const std::vector<double>& stats, bool isOwn) {
  // Another player's list may be short.
  const auto at = [&](std::size_t index) { return index < stats.size() ? stats[index] : 0; };
  ATK->SetText(RoundedText(at(0)));
  HP->SetText(RoundedText(at(1)));
  DEF->SetText(RoundedText(at(2)));
  CRI->SetText(FixedPercentText(at(3)));
  // Sums of single-precision bonuses would show their noise as doubles.
  CRIDamage->SetText(isOwn ? PercentText(float(at(4))) : FixedPercentText(at(4)));
  SkillDamage->SetText(PercentText(float(at(6))));
  Avoidance->SetText(FixedPercentText(at(7)));
  Accuracy->SetText(FixedPercentText(at(8)));
  // These seven are shown as whole percentages, unlike the critical rate, avoidance and accuracy
  // above. A missing entry reads as 0.
  for (const auto& [label, index] : {std::pair{BossDamage, 5},
                                     {PVPATK, 9},
                                     {PVPHP, 10},
                                     {PVPDEF, 11},
                                     {PVPCRIDamage, 12},
                                     {PVPSkillDmg, 13},
                                     {PVPAvoidnace, 14}})
    label->SetText(PercentText(ToInt(at(index))));
  // The parent is hidden, not just the label, so the whole row goes. For another player these
  // three texts are not set at all.
  for (const auto& label : {PVPATK_NORMAL, PVPHP_NORMAL, PVPDEF_NORMAL}) label->object->Parent()->SetShown(isOwn);
}

void HeroStatPopup::UpdateDragonstat(const DragonStats& dragon) {
  DragonATK->SetText(RoundedText(dragon.ATK));
  DragonHP->SetText(RoundedText(dragon.HP));
  DragonDEF->SetText(RoundedText(dragon.DEF));
  DragonCRI->SetText(FixedPercentText(dragon.CRI));
  DragonAvoidnace->SetText(PercentText(dragon.Avoidance));
  DragonAccuracy->SetText(PercentText(dragon.Accuracy));
}

void HeroStatPopup::Close() {
  contentUI->DeactivateHeroStat();
}

}  // namespace kestrune
