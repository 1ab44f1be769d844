#include "game/growth/hero/classes/ClassInfoPopup.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroClassSkillData.h"
#include "game/growth/hero/HeroClasses.h"

namespace kestrune {

REGISTER(ClassInfoPopup);

void ClassInfoPopup::Initialize(int id) {
  const HeroClassData& row = ClassRow(id);
  const auto* skill = Root::Instance()->GameData->GetTableDataByID<HeroClassSkillData>(row.NormalSkillIdx);
  ClassName->SetText(LocalizedText(row.NameKey));
  ClassDescription->SetText(LocalizedText(row.ClassDescription));
  BonusTitle->SetText(skill ? LocalizedText(skill->TitleKey) : "");
  BonusDescription->SetText(skill ? LocalizedText(skill->DescrKey) : "");
}

}  // namespace kestrune
