#include "game/growth/equipment/slots/HeroEquipmentSlot.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/growth/equipment/slots/SlotRules.h"
#include "game/growth/items/ItemLooks.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(HeroEquipmentSlot);

void HeroEquipmentSlot::Initialize(int idx) {
  Index = idx;
  equipment = nullptr;
  Deactivate();
  UpdateLevel();
  UpdateJewel();
  CheckDot(Root::Instance()->UserData->EquipmentDia);
  binder.BindUIEventListener();
  StopDropIn(ItemImage, Body);
  Level->object->Show();
  OnEffect->object->Hide();
  BottomEffect->object->Hide();
}

void HeroEquipmentSlot::Bind() {
  Button->OnClick.Add(this, [this] { object->GetInParents<EquipmentFrame>()->ActivateSlotInfo(this, Index); });
  Root::Instance()->OnChangeEquipmentDia.Add(this, [this](int dia) {
    if (object->IsShownInTree()) CheckDot(dia);
  });
}

void HeroEquipmentSlot::Deactivate() {
  ItemBG->Sprite = GradeFrame(0);
  ItemObj->Hide();
  SlotEffect->object->Hide();
  Empty->Show();
}

void HeroEquipmentSlot::UpdateEquipment(Held<Equipment> piece) {
  constexpr int FirstGlowingGrade = 3;
  equipment = piece;
  Empty->Hide();
  ItemObj->Show();
  ShowPiece(*piece, *ItemImage, *ItemBG, *Level);
  const int grade = RowOf(*piece).Grade;
  SlotEffect->object->SetShown(grade >= FirstGlowingGrade);
  if (grade >= FirstGlowingGrade) SlotEffect->Set("idle_" + NumberText(grade), true);
}

void HeroEquipmentSlot::UpdateLevel() {
  SlotLevel->SetText(NumberText(SlotGrowth(Index).Data().LV));
}

void HeroEquipmentSlot::UpdateJewel() {
  const SlotGrowth slot(Index);
  for (int socket = 0; socket < SocketCount; ++socket) {
    const bool isOpen = slot.IsPastUnlockStage() && slot.IsOpen(socket);
    const JewelData* jewel = slot.JewelIn(socket);
    Image& image = *JewelImages.at(socket);
    image.object->Show();
    image.Sprite = Sprite::Find(!isOpen ? "ui_item_box_socket_lock" : jewel ? jewel->Icon : "ui_item_box_socket");
  }
}

void HeroEquipmentSlot::CheckDot(int dia) {
  const SlotGrowth slot(Index);
  Dot->SetShown(slot.IsPastUnlockStage() && (slot.IsAffordable(dia) || slot.HasJewelToPut()));
}

void HeroEquipmentSlot::ActivateEquipFx() {
  Level->object->Hide();
  DropIn(ItemImage, Body, [this] {
    PlayOnce(OnEffect, "on");
    PlayOnce(BottomEffect, "bottom");
    Level->object->Show();
  });
}

}  // namespace kestrune
