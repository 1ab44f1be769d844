/*
 * Shows either the piece worn in a slot, with its level, name and grade, or the slot's placeholder
 * icon with a dash for the name.
 */
#include "game/growth/equipment/slots/SlotItemPanel.h"

#include <array>

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(SlotItemPanel);

void SlotItemPanel::Show(int slot) {
  // Maps slot to icon number, so slot 2 shows icon 1. The at() below throws for a slot outside 0
  // to 8.
  constexpr std::array EmptyIcons{0, 6, 1, 3, 4, 2, 8, 7, 5};
  const Held<Equipment> piece = WornPiece(slot);
  EquipmentEmpty->Sprite = Sprite::Find("ui_item_weapon_icon_" + NumberText(EmptyIcons.at(slot)));
  EquipmentEmpty->object->SetShown(!piece);
  EquipmentImage->object->SetShown(bool(piece));
  EquipmentLevel->object->SetShown(bool(piece));
  EquipmentBG->object->GetRect()->SetSize({100, slot == 0 ? 200.0f : 100.0f});
  // Set first, so that an emptied slot does not keep the frame of its former piece.
  EquipmentBG->Sprite = GradeFrame(0);
  if (piece) ShowPiece(*piece, *EquipmentImage, *EquipmentBG, *EquipmentLevel);
  EquipmentName->SetText(piece ? LocalizedText(RowOf(*piece).NameKey) : "-");
  EquipmentGrade->SetText(piece ? GradeName(RowOf(*piece).Grade) : "");
}

}  // namespace kestrune
