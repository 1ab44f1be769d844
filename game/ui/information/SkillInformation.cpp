#include "game/ui/information/SkillInformation.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SkillInformation);

bool SkillInformation::Initialize(int id) {
  skillId = id;
  BindUIEventListener();
  return SetInfo(id);
}

bool SkillInformation::SetInfo(int id) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<HeroSkillData>(id);
  if (!row) return false;
  const auto owned = root.UserData->HeroSkillDic.find(id);
  const int level = owned == root.UserData->HeroSkillDic.end() ? 1 : owned->second.LV;

  SkillDescription->SetText(Localized(row->DescrKey));
  SkillName->SetText(Localized(row->NameKey));
  SetLevelText(*SkillLevel, level);
  SkillDamage->SetText(Localized(row->DmgDescrKey, ToInt(std::round(row->DamageRateAt(level) * 100))));
  SkillCoolDown->SetText(Localized(2502, row->CoolDown));
  SkillDuration->SetText(row->Duration > 0 ? Localized(2503, row->Duration) : Localized(2504));
  SkillGrade->SetText(Localized(Texts::CardGrades + row->Grade));
  SkillBG->Sprite = GradeFrame(row->Grade);
  SkillIcon->Sprite = Sprite::Find(row->SkillIcon);
  SkillTip->Sprite = Sprite::Find(row->TipImage);
  BonusStatText->SetText(Localized(Texts::HeroBonus, row->HeroBonusStat + row->HeroBonusStatMOD * float(level)));
  return true;
}

}  // namespace kestrune
