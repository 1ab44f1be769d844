#include "game/shop/InAppReviewManager.h"

#include "engine/base/Log.h"
#include "engine/base/Setting.h"
#include "engine/device/StoreReview.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(InAppReviewManager);

namespace {

constexpr Setting<int> ReviewShown{"ReviewShown"};

}  // namespace

void InAppReviewManager::RequestReview() {
  if (!Root::Instance()->HUD->IsSaveMode) StartRoutine(LaunchReview());
}

Routine InAppReviewManager::LaunchReview() {
  const Task<> request = StoreReview::Get().Request();
  co_await request;
  if (request.HasFailed()) co_return Log::Warning("Review Flow request failed: {}", request.ErrorText());
  const Task<> launch = StoreReview::Get().Launch();
  co_await launch;
  if (launch.HasFailed()) co_return Log::Warning("Launching Review Flow failed: {}", launch.ErrorText());
  ReviewShown.Set(1);
  Log::Info("The review flow has been completed");
}

}  // namespace kestrune
