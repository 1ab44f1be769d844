#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// A popup or page inside a window. It leaves the back-key stack whenever it is hidden, by its window too.
class StackedPanel : public Component, public IBackButtonPopup {
  CONTENT(StackedPanel);

 public:
  // Shows it and puts it on the stack.
  void Present();
  void Dismiss() { object->Hide(); }

  void OnBackButtonPressed() override { Dismiss(); }
  void OnHide() override;
};

}  // namespace kestrune
