#include "game/growth/runes/DragonSwordRuneInfo.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DragonSwordRuneInfo);

void DragonSwordRuneInfo::OnCreate() {
  StatBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateHeroStat(); });
  EquipInfoBtn->OnClick.Add(this, [] { ContentUI::Instance().ActivateEquipInfo(EquipInfoPopup::RunePage); });
}

void DragonSwordRuneInfo::Initialize() {
  InitDragonSword();
  UpdateCombatPower();
}

void DragonSwordRuneInfo::InitDragonSword() {
  const Root& root = *Root::Instance();
  const auto& swords = root.DragonSwordData->DataList;
  const std::size_t chosen = root.UserData->DragonSword;
  const DragonSwordDataContainer& sword = swords.at(chosen < swords.size() ? chosen : 0);
  DragonSwordAnim->SetData(sword.SkeletonData);
  DragonSwordAnim->Set("animation", true);
  SetLevelText(*Level, root.UserData->DragonSwordLevel);
  Name->SetText(LocalizedText(sword.Namekey));
}

void DragonSwordRuneInfo::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
}

}  // namespace kestrune
