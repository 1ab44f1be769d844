#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// What was earned while the player was away.
class OfflinePopup : public ContentWindow {
  CONTENT(OfflinePopup);

 public:
  // Run once, when the player has closed the window.
  Action OnCloseAction;

  void Initialize(Ref<ContentUI> content);

 private:
  void Close() override;
};

}  // namespace kestrune
