#pragma once

#include <string_view>

#include "engine/base/Color.h"
#include "engine/scene/Component.h"

namespace kestrune {

struct Equipment;

// One stat of a piece, plain or compared.
class EquipmentStatText : public Component {
  CONTENT(EquipmentStatText);

 public:
  FIELD(Color, UpColor);
  FIELD(Color, Downcolor);
  FIELD(Ref<class Image>, Arrow);
  FIELD(Ref<class Label>, Text);

  void SetText(std::string_view stat, bool isUp, bool activateArrow);
  void SetText(std::string_view stat);
};

// The card of one piece.
class OneEquipmentInfo : public Component {
  CONTENT(OneEquipmentInfo);

 public:
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Label>, SlotName);
  FIELD(Ref<class Label>, EquipmentGrade);
  FIELD(Ref<class Label>, EquipmentName);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<EquipmentStatText>, ATKStat);
  FIELD(Ref<EquipmentStatText>, HPStat);
  FIELD(Ref<EquipmentStatText>, DEFStat);
  FIELD(Ref<EquipmentStatText>, PowerText);

  void SetInfo(const Equipment& equipment);
  // Compared with the worn piece, which is null for an empty slot.
  void SetInfo(const Equipment& equipment, const Equipment* preparing);

 private:
  void SetHeader(const Equipment& equipment);
};

}  // namespace kestrune
