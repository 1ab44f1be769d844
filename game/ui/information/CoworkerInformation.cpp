#include "game/ui/information/CoworkerInformation.h"

#include "engine/base/Numbers.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CoworkerInformation);

bool CoworkerInformation::Initialize(int id) {
  coworkerId = id;
  BindUIEventListener();
  return SetInfo(id);
}

bool CoworkerInformation::SetInfo(int id) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<CoworkerData>(id);
  if (!row) return false;
  const auto* unit = root.GameData->GetTableDataByID<CharacterData>(row->CharacterKey);
  const auto* looks = root.GameData->GetTableDataByID<CharacterResourceData>(row->CharacterKey);
  if (!unit || !looks) return false;
  const auto owned = root.UserData->CoworkerDic.find(id);
  const int level = owned == root.UserData->CoworkerDic.end() ? 1 : owned->second.LV;

  CoworkerDamage->SetText(NumberText(ToInt64(RoundEven(unit->ATK + unit->ATKMOD * (level - 1)))));
  CoworkerAttackDelay->SetText(FormatText("{0:0.00}", 1 - 0.1f * unit->AttackDelay));
  CoworkerCri->SetText(FormatText("{0}%", ToInt(RoundEven(unit->CRI + unit->CRIMOD * float(level - 1)))));
  CoworkerDesc->SetText(Localized(row->DescrKey));
  CoworkerTitle->SetText(Localized(unit->NameKey));
  SetLevelText(*CoworkerLevel, level);
  CoworkerGrade->SetText(Localized(Texts::CardGrades + row->Grade));
  GradeBG->Sprite = GradeFrame(row->Grade);
  Anim->SetData(root.SkeletonLoader->GetSkeletonData(looks->SkeletonID));
  Anim->Set("idle", true);
  BonusStatText->SetText(Localized(Texts::HeroBonus, row->HeroBonusStat + row->HeroBonusStatMOD * float(level)));
  ShowBonuses(*row, *this);
  return true;
}

std::string CoworkerInformation::CoolDownText(float coolDown) {
  const int seconds = ToInt(coolDown);
  return FormatText(seconds % 60 == 0 ? "{0}m" : "{0}m {1}s", seconds / 60 % 60, seconds % 60);
}

}  // namespace kestrune
