#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// The message dialogs over everything. Show the window's object first. An action may show the next dialog.
class UIPopupWindow : public Component, public IBackButtonPopup {
  CONTENT(UIPopupWindow);

 public:
  FIELD(Ref<class TwoButtonPopup>, TwoButtonPop);
  FIELD(Ref<class OneButtonPopup>, OneButtonPop);

  // Without its button the dialog is out of reach of the back key, and answers by itself after 2.5 s of game time.
  void ShowOneButtonMsgPop(Action ok, std::string msg, bool disableBtn = false);
  // A message whose action ends the play. No ordinary one takes its place: the game would go on without saving.
  void ShowFinalMsgPop(Action ok, std::string msg, bool disableBtn = false);
  // `cancel` has to hide the window's object. It runs after `ok` as well, and once `stands` is false.
  void ShowTwoButtonMsgPop(Action ok, Action cancel, std::string msg, std::function<bool()> stands = {});
  // OK for a message, Cancel for a question.
  void OnBackButtonPressed() override;

 private:
  friend class TwoButtonPopup;

  void Answer(bool ok);
  // One entry, on top, while a panel waits for the player; none otherwise.
  void Restack();
  // Closing one dialog must not hide another that is still unanswered.
  void KeepUnanswered();

  bool isFinal = false;
};

}  // namespace kestrune
