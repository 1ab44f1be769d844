#include "game/growth/dragons/DragonAbilityInfo.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/growth/StatTexts.h"
#include "game/growth/dragons/DragonStats.h"

namespace kestrune {

REGISTER(DragonAbilityInfo);

void DragonAbilityInfo::OnCreate() {
  StatSizeUpBtn->OnClick.Add(this, [this] { Enlarge(true); });
  StatResetBtn->OnClick.Add(this, [this] { Enlarge(false); });
}

void DragonAbilityInfo::Initialize() {
  Enlarge(false);
  UpdateStat();
}

void DragonAbilityInfo::Enlarge(bool enlarged) {
  SizeUpBG->SetShown(enlarged);
  StatSizeUpBtn->object->SetShown(!enlarged);
}

void DragonAbilityInfo::UpdateStat() {
  const DragonStats stats = DragonStats::InBattle();
  std::size_t line = 0;
  for (const double value : {stats.ATK, stats.DEF, stats.HP})
    TrainingStatText.at(line++)->SetText(FormatText("{0:N0}", value));
  for (const float value : {stats.CRIDmg, stats.CRI, stats.Avoidance, stats.Accuracy})
    TrainingStatText.at(line++)->SetText(PercentText(value));
}

}  // namespace kestrune
