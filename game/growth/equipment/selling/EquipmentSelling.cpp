#include <cmath>

#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/selling/EquipmentSellOptionPopup.h"
#include "game/growth/equipment/selling/EquipmentSellPopup.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr int NothingToSellText = 90308, SoldText = 100959, BetterPiecesText = 98002;

}  // namespace

void EquipmentFrame::UpdateSellGold() {
  const double earned = Root::Instance()->UserData->EquipmentSalesGold;
  SellGold->object->SetShown(earned >= 1);
  SellGold->SetText(Localized(SoldText, GameUtilities::Number::Convert(earned)));
}

void EquipmentFrame::AskAndSellAll() {
  const Root& root = *Root::Instance();
  const std::vector<Held<Equipment>> pieces = root.GetEquipmentsExceptSlot();
  if (pieces.empty() && root.UserData->EquipmentSalesGold <= 0) return Toast(NothingToSellText);
  // Pieces may have arrived that the list has not revealed yet.
  SetChangeEquipments();
  if (ChangeList.empty()) return SellAllEquipments(pieces);
  Confirm(Localized(BetterPiecesText), Action(this, [this, pieces] { SellAllEquipments(pieces); }));
}

void EquipmentFrame::SellAllEquipments(const std::vector<Held<Equipment>>& equipmentList) {
  Root& root = *Root::Instance();
  double& salesGold = root.UserData->EquipmentSalesGold;
  const double stored = std::max(std::trunc(salesGold), 0.0), sum = RemoveForSale(equipmentList);
  if (root.AddGold(sum + stored, Contents::SELL_EQUIP))
    SaveManager::SetEncrypted(salesGold, 0, UserData::DataType::UserInfo);
  SaveManager::SaveSoon();
  ContentUI::Instance().ActivateEquipmentBoxReward(sum, stored);
  UpdateSellGold();
  RefreshBag();
}

void EquipmentFrame::AskForGradeToSell() {
  SellOptionPopup->Initialize(this);
}

void EquipmentFrame::SellPicked() {
  SetSellList();
  SellList.empty() ? Toast(NothingToSellText) : ActivateMultiEquipmentSell(SellList);
}

void EquipmentFrame::SetSellList() {
  SetChangeEquipments();
  SellList = Root::Instance()->GetEquipmentsExceptSlot();
  std::erase_if(SellList, [this, highest = EquipmentSellOption.Get()](const Held<Equipment>& piece) {
    return RowOf(*piece).Grade > highest || IsCandidate(*piece);
  });
  UpdateItems();
}

void EquipmentFrame::ActivateMultiEquipmentSell(const std::vector<Held<Equipment>>& equipmentList) {
  SellPopup->Initialize(this, equipmentList);
}

}  // namespace kestrune
