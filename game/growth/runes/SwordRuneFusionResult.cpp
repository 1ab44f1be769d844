/*
 * Fills a result window from a fusion rune that already carries its new level, so the level before
 * the fusion is worked out as one less. Activate finds the rune's table row and hands each stat's
 * old value, new value and gain to a stat line, which turns them into percent texts. The close
 * button hides the window's object.
 */
#include "game/growth/runes/SwordRuneFusionResult.h"

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/FusionRuneData.h"
#include "game/growth/runes/RuneRules.h"
#include "game/state/FusionRune.h"

namespace kestrune {

REGISTER(FusionResultStatItem);
REGISTER(SwordRuneFusionResult);

void FusionResultStatItem::SetStat(std::string_view name, float prevStat, float currStat, float increase) {
  StatName->SetText(name);
  PrevStat->SetText(NumberText(prevStat) + "%");
  CurrStat->SetText(NumberText(currStat) + "%");
  Increase->SetText("(+" + NumberText(increase) + "%)");
}

void SwordRuneFusionResult::OnCreate() {
  Close->OnClick.Add(this, [this] { object->Hide(); });
}

void SwordRuneFusionResult::Activate(const FusionRune& rune) {
  constexpr int HeroStatsText = 59014;
  const FusionRuneData* row = FindFusionRune(rune.ID);
  // Without a table row there is nothing to show, so the window hides instead.
  if (!row) return object->Hide();
  const int level = rune.LV;
  Name->SetText(LocalizedText(row->NameKey));
  PrevLevel->SetText(NumberText(level - 1));
  CurrLevel->SetText(NumberText(level));
  RuneImage->Sprite = Sprite::Find(row->Icon);
  // For a rune now at level 5, the lines compare levels 4 and 5. The gain is the row's own
  // modifier, not a difference worked out here.
  for (int stat = 0; stat < 2; ++stat)
    StatItems.at(stat)->SetStat(LocalizedText(row->StatKey[stat]), row->StatAt(stat, level - 1),
                                row->StatAt(stat, level), row->StatMods[stat]);
  StatItems.at(2)->SetStat(LocalizedText(HeroStatsText), row->PassiveAt(level - 1), row->PassiveAt(level),
                           row->PassiveStatMod);
  Effect->Set("on_" + NumberText(rune.ID - FirstFusionRune), true);
}

}  // namespace kestrune
