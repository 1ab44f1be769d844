#include "game/growth/equipment/box/EquipmentCreateOptionPopup.h"

#include "engine/ui/DropDown.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxOpenData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/box/BoxOptions.h"
#include "game/hud/HUD.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentCreateOptionPopup);

void EquipmentCreateOptionPopup::OnCreate() {
  StartBtn->OnClick.Add(this, &EquipmentCreateOptionPopup::Start);
  CountOption->OnChange.Add(this, [this](int) { Dot->Hide(); });
}

void EquipmentCreateOptionPopup::Initialize(Ref<EquipmentFrame> equipmentBoxPopup) {
  constexpr int AtATimeText = 90323;
  const Root& root = *Root::Instance();
  popup = equipmentBoxPopup;
  isCountDropdownOpen = isGradeDropdownOpen = false;

  GradeOption->Options.clear();
  for (int grade = 0; grade < EquipmentGradeCount; ++grade) GradeOption->Options.emplace_back(GradeName(grade));
  CountOption->Options.clear();
  while (const auto* row = root.GameData->GetTableDataByID<BoxOpenData>(int(CountOption->Options.size())))
    CountOption->Options.push_back(Localized(AtATimeText, row->BoxOpenCount));

  GradeOption->SetValueSilently(root.UserData->CreateGradeOpt);
  CountOption->SetValueSilently(root.UserData->CreateCountOpt);
  CheckGradeDot();
  CheckCountDot();
}

void EquipmentCreateOptionPopup::CheckGradeDot() {
  Dot2->SetShown(GradeOptions.HasNew());
}

void EquipmentCreateOptionPopup::CheckCountDot() {
  Dot->SetShown(CountOptions.HasNew());
}

void EquipmentCreateOptionPopup::OnFrame() {
  CheckCountOpen();
  CheckGradeOpen();
}

void EquipmentCreateOptionPopup::CheckCountOpen() {
  Watch(*CountOption, isCountDropdownOpen, *Dot, CountOptions);
}

void EquipmentCreateOptionPopup::CheckGradeOpen() {
  Watch(*GradeOption, isGradeDropdownOpen, *Dot2, GradeOptions);
}

void EquipmentCreateOptionPopup::Watch(const DropDown& list, bool& wasOpen, Object& dot, const BoxOptions& options) {
  if (std::exchange(wasOpen, list.IsOpen()) == list.IsOpen()) return;
  if (list.IsOpen()) return dot.Hide();
  options.ClearNew();
  popup->CheckNewNotice(false);
}

void EquipmentCreateOptionPopup::Start() {
  constexpr auto topic = UserData::DataType::UserInfo;
  const Root& root = *Root::Instance();
  SaveManager::SetEncrypted(root.UserData->CreateGradeOpt, GradeOption->Value(), topic);
  SaveManager::SetEncrypted(root.UserData->CreateCountOpt, CountOption->Value(), topic);
  SaveManager::SetValue(root.UserData->AutoCreateOpt, true, topic);
  popup->SetInitialBoxAnim();
  root.HUD->ActivateAutoCreateEquipment();
  popup->RefreshAutoCreate();
  Dismiss();
}

}  // namespace kestrune
