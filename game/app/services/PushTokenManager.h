#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lets the device have an address for push messages, or none, as the player's switch says. The game itself keeps
// neither the address nor the messages.
class PushTokenManager : public Component {
  CONTENT(PushTokenManager);

 public:
  void GetToken();
  void DeleteToken();
  // Ends with the first token that it gets.
  Routine FetchTokenWithRetries(int maxAttempts, float delaySeconds);

  void OnCreate() override;
  void OnStart() override;

 private:
  static Routine StartSocialAnalytics();
  Routine StartMessaging();
};

}  // namespace kestrune
