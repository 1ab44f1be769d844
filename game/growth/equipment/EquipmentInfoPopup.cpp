#include "game/growth/equipment/EquipmentInfoPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/OneEquipmentInfo.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(EquipmentInfoPopup);

void EquipmentInfoPopup::Initialize(Ref<ContentUI> content, Held<Equipment> selected) {
  contentUI = content;
  selectedEquipment = selected;
  BindUIEventListener();

  const Held<Equipment> worn = WornPiece(RowOf(*selected).Type);
  EquippedOne->SetShown(bool(worn));
  if (worn) EquippedInfo->SetInfo(*worn);
  EquippingInfo->SetInfo(*selected, worn.Get());
  Dot->SetShown(!worn || (selected->ATKStat >= worn->ATKStat && selected->HPStat >= worn->HPStat &&
                          selected->DEFStat >= worn->DEFStat));
}

void EquipmentInfoPopup::BindButtons() {
  EquipButton->OnClick.Add(this, &EquipmentInfoPopup::Equip);
  SellBtn->OnClick.Add(this, &EquipmentInfoPopup::Sell);
}

void EquipmentInfoPopup::Close() {
  AdvancedEquipments.clear();
  contentUI->DeactivateEquipmentInfoPopup();
}

bool EquipmentInfoPopup::IsOnOffer(const Held<Equipment>& piece) const {
  return IsOwned(piece) && !IsWorn(*piece);
}

void EquipmentInfoPopup::Equip() {
  if (IsOnOffer(selectedEquipment)) {
    const StatChange change;
    Wear(*selectedEquipment);
    EquipmentFrame& frame = *contentUI->HeroPopup->EquipmentFrame;
    if (frame.object->IsShownInTree()) frame.ShowEquipped(selectedEquipment);
    change.Announce();
    frame.RefreshBag();
  }
  ShowNextCandidate();
}

void EquipmentInfoPopup::Sell() {
  const Held<Equipment> sold = selectedEquipment;
  // First, so that the reward window lies above the next piece on the back-key stack.
  ShowNextCandidate();
  SellWithReward({sold});
  EquipmentFrame& frame = *contentUI->HeroPopup->EquipmentFrame;
  frame.SellList.clear();
  frame.RefreshBag();
}

void EquipmentInfoPopup::ShowNextCandidate() {
  std::erase_if(AdvancedEquipments, [this](const Held<Equipment>& piece) {
    return piece.Get() == selectedEquipment.Get() || !IsOnOffer(piece);
  });
  if (AdvancedEquipments.empty()) return Close();
  Dismiss();
  contentUI->ActivateEquipmentInfoPopup(AdvancedEquipments.front());
}

}  // namespace kestrune
