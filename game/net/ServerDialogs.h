#pragma once

#include <string>

#include "engine/scene/Event.h"

namespace kestrune {

// Through this the network code shows messages to the player, and stops, restarts or quits the game. Tests put their
// own class in its place.
class ServerDialogs {
 public:
  virtual ~ServerDialogs() = default;

  // The veil over the whole screen that swallows touches.
  virtual void ShowLoading(bool show);
  // `ok` runs when the player presses the button; without a button it runs by itself after a moment.
  virtual void ShowMessage(std::string text, Action ok, bool withButton = true);
  // By the number of a localised text.
  virtual void ShowMessage(int text, Action ok, bool withButton = true);
  // The message that the connection is lost, for as long as it is. It covers no other message.
  virtual void ShowConnectionLost(bool show);
  virtual void Quit();
  // Until the next login nothing is saved or sent any more.
  virtual void StopPlay();
  // Starts the game anew, with another login.
  virtual void LoadSplash();
  // In start-up there is no game to go back to.
  virtual bool IsStartingUp();
};

}  // namespace kestrune
