#pragma once

#include <optional>

#include "game/ui/SubPopup.h"

namespace kestrune {

// The choice of a profile icon.
class ProfileSettingPopup : public SubPopup {
  CONTENT(ProfileSettingPopup);

 public:
  FIELD(Ref<class Image>, CurrProfile);
  FIELD(Ref<class ProfileItemView>, itemView);
  FIELD(Ref<class Button>, ApplyBtn);

  // Opens the picker.
  void Initialize(Ref<class ProfilePopup> owner);
  void SelectProfile(int id);
  // An id, not a cell: the list reuses its cells.
  std::optional<int> SelctecdItem() const { return selecteditem; }

 private:
  void InitItemView();
  void Apply();
  void BindButtons() override;

  Ref<class ProfilePopup> popup;
  std::optional<int> selecteditem;
};

}  // namespace kestrune
