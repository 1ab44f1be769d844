#pragma once

namespace kestrune {

// A window that answers the back key while it lies on top of the popup stack.
class IBackButtonPopup {
 public:
  virtual ~IBackButtonPopup() = default;
  // A popup that ignores the key simply stays on top.
  virtual void OnBackButtonPressed() = 0;
};

}  // namespace kestrune
