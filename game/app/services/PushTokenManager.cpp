#include "game/app/services/PushTokenManager.h"

#include "engine/device/Attribution.h"
#include "engine/device/PushMessages.h"
#include "game/app/device/DeviceSettings.h"

namespace kestrune {

REGISTER(PushTokenManager);

void PushTokenManager::OnCreate() {
  StartRoutine(StartSocialAnalytics());
}

void PushTokenManager::OnStart() {
  StartRoutine(StartMessaging());
}

Routine PushTokenManager::StartSocialAnalytics() {
  if (!SocialAnalytics::Get().IsStarted()) {
    const Task<> start = SocialAnalytics::Get().Start();
    co_await start;
    if (start.HasFailed()) co_return;
  }
  SocialAnalytics::Get().ReportActivation();
}

Routine PushTokenManager::StartMessaging() {
  const Task<> start = PushMessages::Get().Start();
  co_await start;
  if (start.HasFailed()) co_return;
  PushMessages::Get().OnToken = PushMessages::Get().OnMessage = [](const std::string&) {};
  if (DeviceSettings::PushM.Get() != 0)
    DeleteToken();
  else
    GetToken();
}

void PushTokenManager::GetToken() {
  PushMessages::Get().GetToken();
}

void PushTokenManager::DeleteToken() {
  PushMessages::Get().DeleteToken();
}

Routine PushTokenManager::FetchTokenWithRetries(int maxAttempts, float delaySeconds) {
  for (int attempt = 0; attempt < maxAttempts; ++attempt) {
    if (attempt > 0) co_await Seconds{delaySeconds};
    const Task<std::string> token = PushMessages::Get().GetToken();
    co_await token;
    if (!token.HasFailed() && !token.Result().empty()) co_return;
  }
}

}  // namespace kestrune
