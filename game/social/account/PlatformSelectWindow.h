#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "game/app/services/LoginManager.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

// The choice of a service to link the account with. An identity that has an account already is offered for loading.
// Closing the window does not stop a sign-in that is under way.
class PlatformSelectWindow : public Component, public IBackButtonPopup {
  CONTENT(PlatformSelectWindow);

 public:
  FIELD(Ref<class Button>, GoolgeLoginBtn);
  FIELD(Ref<class Button>, AppleLoginBtn);
  FIELD(Ref<class Button>, CloseBtn);
  std::function<void()> OnLinkSuccessFirstAction;

  void Initialize();
  void OnBackButtonPressed() override;
  void OnCreate() override;

 private:
  void SignInWith(LoginType type);
  void Check(const std::string& playerID, LoginType type);
  void Link(const std::string& playerID, LoginType type);
  void LeaveDefaultChannel();
  void FinishLink();
};

}  // namespace kestrune
