// The balances and the profile.
#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/ProfileData.h"
#include "game/data/records/PromotionData.h"
#include "game/guild/GuildWidgets.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/net/requests/GuildData.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

void HUD::ChangeGold(double gold) {
  latestGold = gold;
  RefreshLater([](HUD& hud) {
    hud.Gold->SetText(GameUtilities::Number::Convert(hud.latestGold));
    hud.GuildGold->SetText(hud.Gold->Text());
  });
  CheckEquipmentBoxNotice();
}

void HUD::ChangeDia(std::int64_t dia) {
  latestDia = dia;
  RefreshLater([](HUD& hud) {
    hud.Dia->SetText(std::to_string(hud.latestDia));
    hud.GuildDia->SetText(hud.Dia->Text());
  });
}

void HUD::ChangeBoxCount(int value) {
  latestBoxes = value;
  RefreshLater([](HUD& hud) { SetNumber(*hud.BoxCount, hud.latestBoxes); });
}

void HUD::UpdateCombatPower() {
  CombatPower->SetText(FormatText("{0:N0}", Root::Instance()->GetAllCombatPower()));
  if (IsSaveMode) UISavingMode->UpdateCombatPower();
}

void HUD::UpdatePromotion() {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<PromotionData>(root.UserData->Promotion);
  if (!row) return;
  PromotionName->SetText(LocalizedText(row->NameKey));
  StageUI->PVPPromotionName->SetText(PromotionName->Text());
  PromotionIcon->Sprite = StageUI->PVPMyPromotionIcon->Sprite = Sprite::Find(row->IconSprite);
}

void HUD::UpdateProfileIcon() {
  const Root& root = *Root::Instance();
  if (const auto* row = root.GameData->GetTableDataByID<ProfileData>(root.UserData->ProfileIcon))
    CurrProfileIcon->Sprite = GuildMyProfile->Sprite = Sprite::Find(row->Icon);
}

void HUD::UpdateMembershipMedal() {
  const int level = Root::Instance()->GetMembershipLevel();
  MembershipMedal->object->SetShown(level >= 1);
  if (level >= 1) KeepLooping(*MembershipMedal, "idle_" + std::to_string(level));
}

void HUD::SetGuildProfile(const GuildData* data) {
  OriginProfile->Hide();
  GuildProfile->Show();
  UISavingMode->UpdateGuildProfile(data);
  GuildWidgets::ShowMark(data, *GuildFlag, *GuildSymbol);
  HasGuild->SetShown(data != nullptr);
  NoGuild->SetShown(data == nullptr);
  if (!data) return;

  GuildWidgets::ShowPlain(*GuildName, data->Name);
  GuildWidgets::ShowLevel(*GuildLevel, data->Exp);
  GuildWidgets::ShowExp(*GuildExp, *GuildExpFill, data->Exp);
}

void HUD::DeactivateGuildProfile() {
  GuildProfile->Hide();
  OriginProfile->Show();
}

void HUD::ActivateDishUI(const DishData& dishData) {
  DishGroup->Show();
  DishIcon->Sprite = Sprite::Find(dishData.Icon);
  DishBG->Sprite = GradeFrame(dishData.Grade);
  DishStat->SetText(Localized(dishData.DescrKey2, dishData.Stat));
}

void HUD::DeactivateDishUI() {
  DishGroup->Hide();
}

}  // namespace kestrune
