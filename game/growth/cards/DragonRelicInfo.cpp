#include "game/growth/cards/DragonRelicInfo.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonRelicInfo);

void DragonRelicInfo::OnCreate() {
  StatBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateHeroStat(); });
  EquipInfoBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateEquipInfo(0); });
}

void DragonRelicInfo::Initialize() {
  InitDragon();
  UpdateCombatPower();
}

void DragonRelicInfo::InitDragon() {
  const Root& root = *Root::Instance();
  SetLevelText(*Level, root.UserData->DragonLevel);
  const TransformationDataContainer* dragon = root.TransformationData->GetData(root.UserData->CurrDragonIdx);
  if (!dragon) return;
  DragonAnim->SetData(dragon->SkeletonData);
  DragonAnim->Set("idle", true);
  Name->SetText(LocalizedText(dragon->NameKey));
}

void DragonRelicInfo::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

}  // namespace kestrune
