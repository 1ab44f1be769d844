#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// Asks whether the player would rate the game. The caller shows it and puts it on the popup stack; none does yet.
class StoreReviewPopup : public Component, public IBackButtonPopup {
  CONTENT(StoreReviewPopup);

 public:
  FIELD(Ref<class Button>, OKBtn);
  FIELD(Ref<class Button>, CancelBtn);

  void ShowPopup(Action ok, Action cancel);
  void OnBackButtonPressed() override { Answer(Cancel); }
  void OnCreate() override;

 private:
  void Answer(Action action);

  Action Cancel, OK;
};

}  // namespace kestrune
