#pragma once

#include "game/ui/PopupBase.h"

namespace kestrune {

// Tells that the server does not answer. It goes by itself once the server does; its button ends the game.
class ConnectionLostPopup : public PopupBase {
  CONTENT(ConnectionLostPopup);

 public:
  FIELD(Ref<class Button>, QuitBtn);

  // It comes under hands that are busy with something else.
  void OnShow() override;
  // It comes to sight when a hand has put away what lay above it.
  void OnFrame() override;

 protected:
  void BindUIEventListener() override;

 private:
  Routine Translate();

  bool wasCovered = false;
};

}  // namespace kestrune
