#include "game/growth/equipment/jewels/JewelSocket.h"

#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/equipment/slots/SlotRules.h"
#include "game/growth/items/ItemLooks.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(JewelSocket);
REGISTER(EquippedJewelInfo);
REGISTER(SocketPanel);

void JewelSocket::OnCreate() {
  Button->OnClick.Add(this, [this] {
    // A copy, since the action may initialise the socket anew.
    if (const auto action = onClickAction; action && !IsLocked()) action();
  });
}

void JewelSocket::OnHide() {
  StopDropIn(JewelIcon, Body);
  Effect->object->Hide();
}

void JewelSocket::Initialize(int index, const SlotGrowth& slot, std::function<void()> onClick) {
  onClickAction = std::move(onClick);
  const bool isOpen = slot.IsOpen(index);
  const JewelData* jewel = isOpen ? slot.JewelIn(index) : nullptr;
  SetLevelText(*UnlockLevelText, slot.UnlockLevel(index));
  Locked->SetShown(!isOpen);
  Unlocked->SetShown(isOpen);
  IconBG->Sprite = GradeFrame(0);
  Empty->SetShown(isOpen && !jewel);
  Equipped->SetShown(jewel);
  if (jewel) JewelIcon->Sprite = Sprite::Find(jewel->Icon);
  AdvantageText->SetShown(jewel && jewel->StatType == slot.Info().StatType);
  PenaltyText->SetShown(jewel && jewel->StatType != slot.Info().StatType);
  Dot->SetShown(IsEmpty() && slot.HasJewelToPut());
}

void JewelSocket::ActivateEquipEffect(std::function<void()> callback) {
  DropIn(JewelIcon, Body, [this, callback] {
    PlayOnce(Effect, "on");
    if (callback) callback();
  });
}

void EquippedJewelInfo::Initialize(int socket, const SlotGrowth& slot) {
  const JewelData* jewel = slot.JewelIn(socket);
  Locked->SetShown(!slot.IsOpen(socket));
  Unlocked->SetShown(slot.IsOpen(socket));
  Empty->SetShown(!jewel);
  Equipped->SetShown(jewel);
  if (!jewel) return;
  const bool matches = jewel->StatType == slot.Info().StatType;
  const double percent = RoundEven(double(jewel->StatPercent), 4);
  Jewel->Sprite = Sprite::Find(jewel->Icon);
  Stat->SetText(Localized(jewel->DescrKey, float(percent * (matches ? 1.1 : 0.9))) +
                (matches ? " <color=#72FF00>(+" : " <color=#DFB925>(-") + NumberText(float(percent * 0.1)) +
                "%)</color>");
}

void SocketPanel::Show(const SlotGrowth& slot, std::function<void(int socket)> onClick) {
  for (int socket = 0; socket < SocketCount; ++socket) {
    JewelSockets.at(socket)->Initialize(socket, slot, [onClick, socket] { onClick(socket); });
    EquippedJewelInfo.at(socket)->Initialize(socket, slot);
  }
  JewelBonusStat->SetText(Localized(slot.Info().DescrKey, slot.Info().BonusJewelStat));
}

}  // namespace kestrune
