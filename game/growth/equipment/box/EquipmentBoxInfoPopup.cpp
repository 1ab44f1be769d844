#include "game/growth/equipment/box/EquipmentBoxInfoPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GradeListItem);
REGISTER(EquipmentBoxInfoPopup);

void GradeListItem::Initialize(int grade, int boxLevel) {
  CurrPercent->SetText(GradeChanceText(grade, boxLevel));
  NextPercent->SetText(GradeChanceText(grade, boxLevel + 1));
}

void EquipmentBoxInfoPopup::Initialize() {
  const int level = Root::Instance()->UserData->BoxLevel;
  const bool isMax = level >= MaxBoxLevel();
  LevelUpFx->object->Hide();
  LevelCond->SetShown(!isMax);
  Maxlevel->SetShown(isMax);
  SetLevelText(*CurrLevel, level);
  SetLevelText(*NextLevel, level + 1);
  for (int grade = 0; const Ref<GradeListItem>& line : GradeListItems) line->Initialize(grade++, level);
}

void EquipmentBoxInfoPopup::ActivateLevelUpFx() {
  PlayOnce(LevelUpFx, "on");
}

}  // namespace kestrune
