#include "game/app/Application.h"

#include "engine/base/Settings.h"
#include "engine/device/LocalAds.h"
#include "engine/device/LocalSignIn.h"
#include "engine/device/LocalStore.h"
#include "engine/scene/Guard.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/net/ServerAddress.h"

namespace kestrune {

namespace {

// The program may be closed before the boot has made the root.
void Tell(const std::function<void(Root&)>& news) {
  if (Root* root = Root::Instance()) Guarded(root, "application", [&] { news(*root); });
  Settings::Flush();
}

}  // namespace

void Application::UseLocalServices() {
  Store::Use<LocalStore>(SecureAddress(Deployment::Get("STORE_NOTICE_URL")));
  RewardedAds::Use<LocalAds>();
  SignIn::Use<LocalSignIn>();
}

Window::Hooks Application::Hooks() {
  return {.onPause = [] { Tell([](Root& root) { root.OnApplicationPause(true); }); },
          .onResume = [] { Tell([](Root& root) { root.OnApplicationPause(false); }); },
          .onQuit = [] { Tell(&Root::OnApplicationQuit); }};
}

}  // namespace kestrune
