/*
 * Fills one stat row of a training panel. Initialize must run first, as it stores the slot and the
 * panel that the other methods read. Initialize and SetPrevLevelStat both go through ShowPoints,
 * which sets the lock state, the points and the stat text together.
 */
#include "game/growth/training/TrainingRow.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/growth/training/TrainingPanel.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TrainingRow);

void TrainingRow::Initialize(int slot, TrainingPanel& panel) {
  idx = slot;
  training = &panel;
  ShowPoints(panel.CurrentLevel(), panel.Points(idx));
  Price->SetText(GameUtilities::Number::Convert(double(panel.GetUpgradePrice(idx))));
  CheckDot(panel.Balance());
}

void TrainingRow::SetPrevLevelStat(int prevLevel) {
  // The cap of the earlier level stands in for its points, so the row also appears as locked.
  ShowPoints(prevLevel, training->RowOf(prevLevel).MaxLevel);
}

void TrainingRow::ShowPoints(int trainingLevel, int points) {
  const bool isCapped = points >= training->RowOf(trainingLevel).MaxLevel;
  Unlocked->SetShown(!isCapped);
  Locked->SetShown(isCapped);
  SetLevelText(*Level, points);
  UpdateStat(trainingLevel, points);
}

void TrainingRow::UpdateStat(int trainingLevel, int points) {
  // A StatMods entry of 1.5 with 4 points gives "+6".
  Stat->SetText(FormatText("+{0}", training->RowOf(trainingLevel).StatMods.at(idx) * float(points)));
}

void TrainingRow::CheckDot(int balance) {
  const bool affordable = balance >= training->GetUpgradePrice(idx);
  Dot->SetShown(affordable);
  Price->Color = affordable ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1};
}

}  // namespace kestrune
