#include "game/growth/equipment/box/OptionDropdowns.h"

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(OptionDropdownItem);
REGISTER(OptionDropdownController);
REGISTER(CountDropdownController);
REGISTER(GradeDropdownController);

void OptionDropdownItem::SetOption(int unlockLevel) {
  constexpr int UnlockLevelText = 90322;
  const bool isUnlocked = Root::Instance()->UserData->BoxLevel >= unlockLevel;
  UnlockLevel->SetText(Localized(UnlockLevelText, unlockLevel));
  Toggle->Interactable = isUnlocked;
  Locked->SetShown(!isUnlocked);
  Unlocked->SetShown(isUnlocked);
}

void OptionDropdownItem::SetProbability(std::string_view str) {
  Probability->SetText(str);
}

std::vector<Ref<OptionDropdownItem>> OptionDropdownController::Rows() const {
  std::vector<Ref<OptionDropdownItem>> rows;
  object->ForEachInChildren<OptionDropdownItem>([&rows](OptionDropdownItem& row) { rows.emplace_back(&row); });
  return rows;
}

void OptionDropdownController::OnCreate() {
  const std::vector<Ref<OptionDropdownItem>> rows = Rows();
  for (std::size_t i = 0; i < std::min(rows.size(), UnlockLevels.size()); ++i) rows[i]->SetOption(UnlockLevels[i]);
}

void OptionDropdownController::Decorate(const BoxOptions& options) {
  if (Rows().empty()) return;
  UnlockLevels = options.UnlockLevels();
  OptionDropdownController::OnCreate();
  for (int index = 0; const Ref<OptionDropdownItem>& row : Rows())
    if (options.IsNew(index++)) row->ActivateDot();
}

void CountDropdownController::OnCreate() {
  Decorate(CountOptions);
}

void GradeDropdownController::OnCreate() {
  Decorate(GradeOptions);
  for (int grade = 0; const Ref<OptionDropdownItem>& row : Rows())
    row->SetProbability(GradeChanceText(grade++, Root::Instance()->UserData->BoxLevel));
}

}  // namespace kestrune
