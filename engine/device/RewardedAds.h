#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/base/Tasks.h"
#include "engine/device/Service.h"

namespace kestrune {

// A loaded advertisement; it can be shown once. Every callback runs on the main thread.
class RewardedAd {
 public:
  virtual ~RewardedAd() = default;

  std::function<void()> OnClosed;
  std::function<void(const std::string& error)> OnFailedToShow;

  virtual bool CanShow() const = 0;
  // The reward may be earned before or after the advertisement closes, or not at all.
  virtual void Show(std::function<void()> onReward) = 0;
};

// Advertisements that reward those who watch them.
class RewardedAds : public Service<RewardedAds> {
 public:
  // Asks the player's consent where the law wants it; true when advertisements may be requested.
  virtual Task<bool> AskConsent() = 0;
  // Each network behind the service, and whether it is ready.
  virtual Task<std::map<std::string, bool>> Start() = 0;
  virtual Task<std::shared_ptr<RewardedAd>> Load(std::string unit) = 0;

  static std::unique_ptr<RewardedAds> MakeStandIn();
};

}  // namespace kestrune
