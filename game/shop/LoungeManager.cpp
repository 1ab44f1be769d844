#include "game/shop/LoungeManager.h"

#include "engine/base/Log.h"
#include "engine/device/Community.h"
#include "game/data/Deployment.h"

namespace kestrune {

REGISTER(LoungeManager);

void LoungeManager::OnStart() {
  const std::string id = Deployment::Get("LOUNGE_ID");
  if (id.empty()) return;
  Community& lounge = Community::Get();
  lounge.Start(id, Deployment::Get("LOUNGE_CLIENT_ID"), Deployment::Get("LOUNGE_CLIENT_SECRET"));
  lounge.OnMenuCode = [](const std::string& code) {
    Community::Get().Close();
    Log::Info("CallInGameMenuCode : {}", code);
  };
}

}  // namespace kestrune
