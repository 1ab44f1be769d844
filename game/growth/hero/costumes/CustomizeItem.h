#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class CustomizePopup;
struct CustomizeData;

// A costume in the wardrobe's list.
class CustomizeItem : public Component {
  CONTENT(CustomizeItem);

 public:
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Button>, button);
  FIELD(Ref<Object>, Dot);
  // The days that a lent costume stays.
  FIELD(Ref<Object>, Time);
  FIELD(Ref<class Label>, Timer);

  // -1 for the entry that puts the default weapon on.
  int Id = -1;

  void Initialize(Ref<CustomizePopup> wardrobe, const CustomizeData& row);
  void InitWithEmptyWeapon(Ref<CustomizePopup> wardrobe);

  void OnCreate() override;

 private:
  void CheckLimitedCustomItem();
  void OnClick();
  void SetAttachMentByType(int id);

  Ref<CustomizePopup> popup;
};

}  // namespace kestrune
