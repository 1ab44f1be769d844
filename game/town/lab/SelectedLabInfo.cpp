#include "game/town/lab/SelectedLabInfo.h"

#include "engine/draw/Atlas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/town/TownClock.h"
#include "game/town/lab/Research.h"

namespace kestrune {

REGISTER(SelectedLabInfo);

void SelectedLabInfo::Initialize(const Research& research) {
  const LabData& row = research.Row;
  const bool isMax = research.IsMaxLevel();
  const auto bonus = [&](int level) { return FormatText("+{0}%", row.StatMOD * float(level)); };
  SelectedLabIcon->Sprite = Root::Instance()->UIAtlas->Find(row.Icon);
  Title->SetText(LocalizedText(row.NameKey));
  Level->SetText(FormatText("{0}/{1}", research.Level(), row.MaxLevel));
  UpgradeTime->SetText(isMax ? "MAX" : TownClock::Tight(research.Duration()));
  Upgrading->SetShown(!isMax);
  BeforeLabel->SetText(LocalizedText(row.DescrKey));
  BeforeStat->SetText(bonus(research.Level()));
  AfterStat->SetText(bonus(research.Level() + 1));
  MaxStat->object->SetShown(isMax);
  MaxStat->SetText(FormatText("{0} {1}", LocalizedText(row.DescrKey), bonus(research.Level())));
}

}  // namespace kestrune
