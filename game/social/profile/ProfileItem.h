#pragma once

#include "engine/ui/ListView.h"

namespace kestrune {

struct ProfileData;

// One icon of the picker.
class ProfileItem : public ListViewItem {
  CONTENT(ProfileItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Equipped);
  FIELD(Ref<Object>, Selected);
  FIELD(Ref<class Label>, UnlockLevel);
  FIELD(Ref<class Button>, Btn);

  void Initialize(Ref<class ProfileSettingPopup> picker, const ProfileData& row);
  void OnCreate() override;

 private:
  Ref<class ProfileSettingPopup> popup;
};

// All icons, by their ids.
class ProfileItemView : public ListView {
  CONTENT(ProfileItemView);

 public:
  void UpdateElement(ListViewItem& item) override;
};

}  // namespace kestrune
