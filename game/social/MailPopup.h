/*
 * Declares the mailbox, a scene component that also answers the back button.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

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
