#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/IBackButtonPopup.h"
#include "game/ui/UIEventListenerBinder.h"

namespace kestrune {

class ContentUI;

// What the content windows have in common: the close button and the back key take the same way out. Each window has an
// Initialize that fills it and ends with BindUIEventListener.
class ContentWindow : public Component, public IBackButtonPopup {
  CONTENT(ContentWindow);

 public:
  FIELD(Ref<class Button>, CloseBtn);
  Ref<ContentUI> contentUI;

  // Only the first call binds.
  void BindUIEventListener() { binder.BindUIEventListener(); }
  void OnBackButtonPressed() override;
  // Hides the window and takes it off the popup stack.
  void Dismiss();

 protected:
  // Adds the listeners of the window's other buttons.
  virtual void BindButtons() {}
  virtual void Close() = 0;

 private:
  void AddListeners();
  UIEventListenerBinder binder{[this] { AddListeners(); }};
};

// Presses a tab of a window, which must have it.
void PressTab(const std::vector<Ref<Button>>& tabs, int tab);

// The window has been made, and is shown.
template <class Window>
bool IsOpen(const Ref<Window>& window) {
  return window && window->object->IsShown();
}

}  // namespace kestrune
