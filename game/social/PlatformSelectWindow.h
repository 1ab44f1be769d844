#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// The choice of a service to link the account with.
class PlatformSelectWindow : public Component, public IBackButtonPopup {
  CONTENT(PlatformSelectWindow);

 public:
  void OnBackButtonPressed() override;
  METHOD(OnBackButtonPressed);
  OPTIONAL_FIELD(Ref<class Button>, GuestLoginBtn);
  void Initialize();
};

}  // namespace kestrune
