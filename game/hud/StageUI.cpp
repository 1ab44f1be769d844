#include "game/hud/StageUI.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/StageNumber.h"
#include "game/battle/stage/MapData.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/hud/overlay/TotemIndicator.h"
#include "game/net/RemoteData.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(StageUI);

void StageUI::SetStageName(const MapData& map) {
  StageName->SetText(LocalizedText(map.MapNameKey));
}

void StageUI::SetDungeonLevel(std::string_view str) {
  StageName->SetText(str);
}

void StageUI::UpdateStageSection(int sectionNumber) {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const int number = user.CurrentStage * 10 + sectionNumber;
  StageSection->SetText(StageNumber(number));
  root.HUD->UISavingMode->UpdateStage(number);
  StageSection->object->SetShown(!user.IsRotatingStage);
  MaxStage->object->SetShown(user.IsRotatingStage);
  if (!user.IsRotatingStage) return;
  const std::string mine = user.GetAccountInfo(UserData::AccountInfoType::Channel);
  for (const ChannelData& channel : root.RemoteData->ChannelDatas)
    if (std::to_string(channel.ID) == mine) SetNumber(*MaxStage, channel.FinalStage);
}

void StageUI::ResetStageUI() {
  const bool isRotating = Root::Instance()->UserData->IsRotatingStage;
  StageName->object->Show();
  StageSection->object->SetShown(!isRotating);
  MaxStage->object->SetShown(isRotating);
}

void StageUI::DeactivateStageUI() {
  StageName->object->Hide();
  StageSection->object->Hide();
  DieMessage->Hide();
}

void StageUI::ActivateGoldEarning(bool shouldActivate) {
  DungeonGoldEarning = 0;
  GoldEarningObj->SetShown(shouldActivate);
  UpdateGoldEarning(0);
}

void StageUI::UpdateGoldEarning(double addGold) {
  DungeonGoldEarning += addGold;
  GoldEarningText->SetText(FormatText("{0:N0}", DungeonGoldEarning));
}

void StageUI::UpdateTransformationCoinText(int count) {
  SetNumber(*TransformationCoinText, std::max(count, 0));
}

void StageUI::DeactivateAllTotemIndicator() {
  for (const Ref<TotemIndicator>& marker : TotemIndicators) marker->object->Hide();
}

Ref<TotemIndicator> StageUI::GetIndicator(bool isRight) {
  const Ref<TotemIndicator> marker = TotemIndicators.at(isRight ? 1 : 0);
  return marker->object->IsShown() ? nullptr : marker;
}

void StageUI::UpdateAncientDragonGAuge(float fillAmount) {
  AncientDragonGauge->Fill = Share(fillAmount);
}

void StageUI::UpdateDragonLaserGauge(float fillAmount) {
  DragonLaserGauge->Fill = Share(fillAmount);
}

}  // namespace kestrune
