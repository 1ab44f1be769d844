#include "game/growth/equipment/OneEquipmentInfo.h"

#include "engine/base/Numbers.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/data/records/EquipmentData.h"
#include "game/growth/equipment/EquipmentRules.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(EquipmentStatText);
REGISTER(OneEquipmentInfo);

void EquipmentStatText::SetText(std::string_view stat, bool isUp, bool activateArrow) {
  Text->Color = isUp ? UpColor : Downcolor;
  Arrow->Sprite = Sprite::Find(isUp ? "ui_stat_up_arrow" : "ui_stat_down_arrow");
  Arrow->object->SetShown(activateArrow);
  Text->SetText(stat);
}

void EquipmentStatText::SetText(std::string_view stat) {
  Text->Color = {};
  Arrow->object->Hide();
  Text->SetText(stat);
}

void OneEquipmentInfo::SetHeader(const Equipment& equipment) {
  const EquipmentData& row = RowOf(equipment);
  ShowPiece(equipment, *ItemImage, *ItemBG, *Level);
  EquipmentGrade->SetText(GradeName(row.Grade));
  EquipmentName->SetText(LocalizedText(row.NameKey));
  SlotName->SetText(EquipmentSlotName(row.Type));
}

void OneEquipmentInfo::SetInfo(const Equipment& equipment) {
  SetInfo(equipment, &equipment);
}

void OneEquipmentInfo::SetInfo(const Equipment& equipment, const Equipment* preparing) {
  SetHeader(equipment);
  const auto compare = [preparing](EquipmentStatText& line, const std::string& shown, double mine, double theirs) {
    if (!preparing) return line.SetText(shown + "(+" + shown + ")", true, true);
    if (mine == theirs) return line.SetText(shown);
    const bool isUp = mine > theirs;
    line.SetText(shown + (isUp ? "(+" : "(") + NumberText(ToInt64(mine - theirs)) + ")", isUp, true);
  };
  const Equipment& worn = preparing ? *preparing : equipment;
  compare(*ATKStat, PieceStatText(equipment.ATKStat), equipment.ATKStat, worn.ATKStat);
  compare(*HPStat, PieceStatText(equipment.HPStat), equipment.HPStat, worn.HPStat);
  compare(*DEFStat, PieceStatText(equipment.DEFStat), equipment.DEFStat, worn.DEFStat);
  const double power = equipment.GetCombatPower();
  compare(*PowerText, NumberText(ToInt64(power)), power, worn.GetCombatPower());
}

}  // namespace kestrune
