#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// Keeps the open popups in the order of their opening, and hands the back key to the latest one. It never shows or
// hides a popup itself.
class PopupManager : public Component {
  CONTENT(PopupManager);

 public:
  static PopupManager* Instance();

  // While a window is made from its template the back key does nothing.
  bool IsPopupCreating = false;

  // From the bottom to the top.
  const std::vector<Ref<IBackButtonPopup>>& Stack() const { return PopupStack; }
  // Nothing happens when it is on top already.
  void PushPopup(Ref<IBackButtonPopup> popup);
  // Takes the popup's lowest entry off the stack.
  void RemovePopup(Ref<IBackButtonPopup> popup);
  // Takes the top one off and lets it close.
  void PopPopup();
  // The same for all. Those that refuse and are still to be seen stay within reach of the back key.
  void ClearPopupStack();

  void OnCreate() override;
  void OnFrame() override;

 private:
  Ref<IBackButtonPopup> Top();
  bool IsBackKeyBlocked() const;
  void OnBackKey();
  // False when there is no popup.
  bool HandToTop();
  void OnBackKeyInStage();

  std::vector<Ref<IBackButtonPopup>> PopupStack;
  // Those that ClearPopupStack has asked to close and that have not removed themselves.
  std::vector<Ref<IBackButtonPopup>> refusing;
};

}  // namespace kestrune
