#pragma once

#include <functional>
#include <string>

#include "engine/device/SignIn.h"
#include "engine/scene/Component.h"

namespace kestrune {

ENUM(LoginType, None, Google, Apple, Guest);

// Logs the player in to the game server, and turns a sign-in with Google or Apple into an id for linking accounts.
// A player id is all that a login takes, so it goes to the game server and nowhere else.
class LoginManager : public Component {
  CONTENT(LoginManager);

 public:
  static LoginManager* Instance();

  // Gets the player's id after the next sign-in that succeeds, and is then cleared.
  std::function<void(std::string userId)> OnAuthenticateSuccessAction;
  // Runs after every login that succeeds.
  std::function<void()> OnLoginSuccessAction;
  // While it holds, a return to the boot scene keeps the login and the player's state.
  bool LoginDone = false;

  void LoginGuest();
  // The type is "guest", "google" or "apple". A refusal ends in a dialog that quits.
  void StartLogin(std::string playerID, std::string loginType, std::string nickname);

  void LinkAccountGoogle();
  void LinkAccountAppleOnAndroid();
  void LogoutGoogle();

  void OnCreate() override;

 private:
  void Welcome(const std::string& loginType, int channel);
  Routine Authenticate(SignIn::Provider provider);
};

}  // namespace kestrune
