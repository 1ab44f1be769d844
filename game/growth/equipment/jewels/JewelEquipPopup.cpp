#include "game/growth/equipment/jewels/JewelEquipPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/StatChange.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/equipment/jewels/JewelSocket.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(JewelInfoItem);
REGISTER(JewelEquipPopup);

namespace {

constexpr int SameStatText = 15503, SocketLockedText = 113003;

}  // namespace

void JewelInfoItem::Initialize(int jewelID) {
  const auto* row = jewelID == NoJewel ? nullptr : Root::Instance()->GameData->GetTableDataByID<JewelData>(jewelID);
  Empty->SetShown(!row);
  Equipped->SetShown(row);
  IconBG->Sprite = GradeFrame(row ? row->Grade : 0);
  if (!row) return;
  Icon->Sprite = Sprite::Find(row->Icon);
  Name->SetText(LocalizedText(row->NameKey));
  Stat->SetText(Localized(row->DescrKey, row->StatPercent));
}

void JewelEquipPopup::OnCreate() {
  EquipBtn->OnClick.Add(this, &JewelEquipPopup::Equip);
  UnequipBtn->OnClick.Add(this, &JewelEquipPopup::Unequip);
}

void JewelEquipPopup::Initialize(Ref<JewelInventory> page, SlotGrowth slot, int jewelID) {
  inventory = page;
  growth = slot;
  jewel = jewelID;
  EquipBtn->object->SetShown(jewel != NoJewel);
  UnequipBtn->object->SetShown(jewel == NoJewel);
  JewelInfoitem2->Initialize(jewel);
  if (jewel != NoJewel) SelectUnequippedSocket();
  UpdateJewelSocket();
}

void JewelEquipPopup::UpdateJewelSocket() {
  for (int socket = 0; socket < SocketCount; ++socket)
    JewelSockets.at(socket)->Initialize(socket, growth, [this, socket] { SelectSocket(socket); });
}

void JewelEquipPopup::SelectUnequippedSocket() {
  for (int socket = 0; socket < SocketCount; ++socket)
    if (growth.IsFree(socket)) return SelectSocket(socket);
  SelectSocket(0);
}

void JewelEquipPopup::SelectSocket(int idx) {
  if (jewel == NoJewel && !growth.JewelIn(idx)) return;
  selectedSlotIdx = idx;
  Select->object->Show();
  Select->SetAnchoredPosition({JewelSockets.at(idx)->object->GetRect()->AnchoredPosition().x, 0});
  JewelInfoItem1->Initialize(growth.Data().Jewels.at(idx));
}

void JewelEquipPopup::Equip() {
  if (!object->IsShown()) return;
  if (!growth.Accepts(jewel)) return Toast(SameStatText);
  if (!growth.IsOpen(selectedSlotIdx)) return Toast(SocketLockedText);
  const StatChange change;
  if (growth.PutJewel(selectedSlotIdx, jewel)) {
    inventory->Refresh(change);
    inventory->ActivateEquipEffect(selectedSlotIdx);
  }
  Dismiss();
}

void JewelEquipPopup::Unequip() {
  const StatChange change;
  growth.TakeJewel(selectedSlotIdx);
  inventory->Refresh(change);
  Dismiss();
}

}  // namespace kestrune
