#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// A popup that lies inside a window. It leaves the popup stack when it is hidden, by itself or with its window.
class SubPopup : public ContentWindow {
  CONTENT(SubPopup);

 public:
  // Shows the popup, and hands it the back key.
  void Open();

  void OnHide() override;

 protected:
  void Close() override { object->Hide(); }
};

}  // namespace kestrune
