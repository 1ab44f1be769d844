#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Held.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

struct Equipment;

// One of the nine slots: the worn piece, the slot's level and its sockets. Without Initialize it is a plain display.
class HeroEquipmentSlot : public Component {
  CONTENT(HeroEquipmentSlot);

 public:
  // The part that shakes when a piece falls in.
  FIELD(Ref<Object>, Body);
  FIELD(Ref<Object>, Empty);
  FIELD(Ref<Object>, ItemObj);
  FIELD(Ref<class Image>, ItemImage);
  FIELD(Ref<class Image>, ItemBG);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, SlotLevel);
  FIELD(std::vector<Ref<class Image>>, JewelImages);
  FIELD(Ref<class Skeleton>, BottomEffect);
  FIELD(Ref<class Skeleton>, OnEffect);
  // The glow of the higher grades.
  FIELD(Ref<class Skeleton>, SlotEffect);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Button>, Button);

  int Index = 0;
  // Null while the slot is empty.
  Held<Equipment> equipment;

  void Initialize(int idx);
  void Deactivate();
  void UpdateEquipment(Held<Equipment> piece);
  void UpdateLevel();
  void UpdateJewel();
  void CheckDot(int dia);
  void ActivateEquipFx();

 private:
  void Bind();

  UIEventListenerBinder binder{[this] { Bind(); }};
};

}  // namespace kestrune
