#include "game/app/services/AdManager.h"

#include "engine/base/Log.h"
#include "engine/device/RewardedAds.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/data/Deployment.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(AdManager);

namespace {

void ShowVeil(bool show) {
  Root::Instance()->HUD->ActivateLoading(show);
}

}  // namespace

AdManager* AdManager::Instance() {
  if (const Ref<AdManager> found = World::Get().Find<AdManager>(true)) return found.Get();
  const Ref<Object> made = Object::Make("AdManager");
  made->Keep();
  return made->Add<AdManager>().Get();
}

void AdManager::OnStart() {
  if (Instance() != this) object->Destroy();
}

std::string AdManager::GetRewardedAdID() {
  return Deployment::Get("REWARD_AD_UNIT_ANDROID");
}

void AdManager::InitAd() {
  if (!adInit) StartRoutine(AskConsent());
}

Routine AdManager::AskConsent() {
  const Task<bool> consent = RewardedAds::Get().AskConsent();
  co_await consent;
  if (consent.HasFailed()) {
    Log::Warning("No consent to advertisements: {}", consent.ErrorText());
  } else if (consent.Result()) {
    adInit = true;
    co_await InitializeAds();
  }
}

Routine AdManager::InitializeAds() {
  const auto start = RewardedAds::Get().Start();
  co_await start;
  if (!start.HasFailed())
    for (const auto& [adapter, isReady] : start.Result())
      Log::Info("Adapter: {}{}", adapter, isReady ? " is initialized." : " not ready.");
  LoadRewardedAd(RewardType);
}

void AdManager::LoadRewardedAd(std::string rewardType) {
  const bool isKnown = rewardType == RewardType;
  if (isKnown) _rewardedAd.reset();
  StartRoutine(Load(std::move(rewardType), isKnown ? GetRewardedAdID() : ""));
}

Routine AdManager::Load(std::string rewardType, std::string unit) {
  const auto load = RewardedAds::Get().Load(std::move(unit));
  co_await load;
  IsRewardedAdReady = !load.HasFailed();
  if (load.HasFailed()) co_return;
  if (rewardType == RewardType) _rewardedAd = load.Result();
  RegisterReloadHandler(*load.Result(), rewardType);
}

void AdManager::RegisterReloadHandler(RewardedAd& ad, std::string rewardType) {
  const auto ended = [self = Ref<AdManager>(this), rewardType](bool hasFailed) {
    // Loading destroys the advertisement, and this handler with it.
    const Ref<AdManager> manager = self;
    if (!manager) return;
    ShowVeil(false);
    manager->LoadRewardedAd(rewardType);
    if (hasFailed) manager->IsRewardedAdReady = false;
  };
  ad.OnClosed = [ended] { ended(false); };
  ad.OnFailedToShow = [ended](const std::string&) { ended(true); };
}

void AdManager::ShowRewardedAd(std::string rewardType, Action callback) {
  constexpr int NoAdIsReady = 90914;
  Root& root = *Root::Instance();
  ShowVeil(true);
  if (root.UserData->ADFree >= 1) {
    ShowVeil(false);
    return callback.Run();
  }
  if (rewardType == RewardType && _rewardedAd && _rewardedAd->CanShow()) {
    return _rewardedAd->Show([self = Ref<AdManager>(this), reward = std::make_shared<Action>(std::move(callback))] {
      // If the service reports the reward twice, the player still gets it only once.
      if (self) self->StartRoutine(self->RewardCallback(std::exchange(*reward, {})));
    });
  }
  ShowVeil(false);
  Toast(NoAdIsReady);
  LoadRewardedAd(std::move(rewardType));
  IsRewardedAdReady = false;
}

Routine AdManager::RewardCallback(Action callback) {
  // In real time: the battle behind the window may stand still.
  co_await RealSeconds{0.5f};
  ShowVeil(false);
  callback.Run();
}

}  // namespace kestrune
