#pragma once

#include "game/ui/IBackButtonPopup.h"
#include "engine/scene/Component.h"

namespace kestrune {

// The mailbox.
class MailPopup : public Component, public IBackButtonPopup {
  CONTENT(MailPopup);

 public:
  void Initialize();
  void OnBackButtonPressed() override;
  METHOD(OnBackButtonPressed);
};

}  // namespace kestrune
