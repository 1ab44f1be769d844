#include "game/growth/equipment/EquipmentItem.h"

#include <algorithm>

#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/WidgetGroup.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/items/ItemLooks.h"
#include "game/ui/Figures.h"

namespace kestrune {

REGISTER(EquipmentItem);
REGISTER(EquipmentItemView);

void EquipmentItem::OnCreate() {
  InfoBtn->OnClick.Add(this, &EquipmentItem::OnTap);
}

void EquipmentItem::Initialize(Held<Equipment> piece, Ref<EquipmentFrame> owner) {
  if (piece.Get() != equipment.Get()) StopArrival();
  equipment = piece;
  frame = owner;
  ShowPiece(*piece, *ItemImage, *ItemBG, *Level);
  UpItem->SetShown(frame->IsCandidate(*piece));
  Selected->SetShown(frame->IsSellMode && std::ranges::count(frame->SellList, piece.Get(), &Held<Equipment>::Get) > 0);
  if (std::erase(frame->AddedEquipmentList, piece->ID) > 0) PlayArrival();
}

void EquipmentItem::StopArrival() {
  Tween::KillOn(CanvasGroup);
  ResetPose(ItemBG->object);
  CanvasGroup->Opacity = 1;
  Level->object->Show();
  OnEffect->object->Hide();
}

void EquipmentItem::PlayArrival() {
  StopArrival();
  Level->object->Hide();
  ItemBG->object->SetLocalScale(1.4f);
  CanvasGroup->Opacity = 0;
  Tween::Fade(CanvasGroup, 1, 0.3f).RealTime();
  Tween::Scale(ItemBG, 1, 0.3f).Ease(Ease::InBack).RealTime().OnDone(this, [this] {
    Tween::ShakePlace(ItemBG, 0.5f, {3, 3}).RealTime();
    Tween::ShakeScale(ItemBG, 0.5f, {0.1f, 0.1f}).RealTime();
    PlayOnce(OnEffect, "on");
    Level->object->Show();
  });
}

void EquipmentItem::OnTap() {
  if (!frame) return;
  if (!frame->IsSellMode) return frame->ActivateEquipmentInfo(equipment);
  const bool wasPicked = std::erase_if(frame->SellList, [this](auto& piece) { return piece.Get() == equipment.Get(); });
  if (!wasPicked) frame->SellList.push_back(equipment);
  Selected->SetShown(!wasPicked);
}

void EquipmentItemView::InitItemView(std::vector<Held<Equipment>> list, Ref<EquipmentFrame> frame) {
  equipmentList = std::move(list);
  equipmentFrame = frame;
  SetElementCount(int(equipmentList.size()));
}

void EquipmentItemView::UpdateElement(ListViewItem& item) {
  if (equipmentFrame) static_cast<EquipmentItem&>(item).Initialize(equipmentList.at(item.Index), equipmentFrame);
}

}  // namespace kestrune
