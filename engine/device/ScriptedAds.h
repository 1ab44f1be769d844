/*
 * Plays the part of an ad network without showing anything. Each call counts itself where a
 * counter exists and answers through Script, so NextOutcome and IsLate decide when and how it
 * ends. Load hands out an Ad that points back to this object and reports its showing here.
 */
#pragma once

#include "engine/device/RewardedAds.h"
#include "engine/device/Script.h"

namespace kestrune {

// Advertisements of no length: the reward comes at once, or none when the player cancels.
class ScriptedAds : public RewardedAds, public Script {
 public:
  bool IsConsentGiven = true;
  int Loads = 0, Shows = 0;

  Task<bool> AskConsent() override { return Answer<bool>(IsConsentGiven); }
  Task<std::map<std::string, bool>> Start() override {
    return Answer<std::map<std::string, bool>>({{"stand-in", true}});
  }
  // Loads also counts loads that fail; in that case the ad made here is dropped with the unused
  // value.
  Task<std::shared_ptr<RewardedAd>> Load(std::string) override {
    ++Loads;
    return Answer<std::shared_ptr<RewardedAd>>(std::make_shared<Ad>(*this));
  }

 private:
  class Ad : public RewardedAd, public std::enable_shared_from_this<Ad> {
   public:
    explicit Ad(ScriptedAds& ads) : ads(&ads) {}

    bool CanShow() const override { return !isShown; }
    void Show(std::function<void()> onReward) override {
      isShown = true;
      ++ads->Shows;
      // The outcome is copied now, so changing NextOutcome before a late answer does not alter
      // this showing. Holding self keeps the ad alive until its callbacks have run.
      ads->Answer([self = shared_from_this(), outcome = ads->NextOutcome, onReward = std::move(onReward)] {
        Tasks::RunOnMainThread([=] {
          // Success gives the reward and then closes, Cancel only closes, and Failure only reports
          // that the ad was not shown.
          if (outcome == Outcome::Success) onReward();
          if (outcome != Outcome::Failure) return self->OnClosed ? self->OnClosed() : void();
          if (self->OnFailedToShow) self->OnFailedToShow("failed");
        });
      });
    }

   private:
    const Ref<ScriptedAds> ads;
    bool isShown = false;
  };
};

}  // namespace kestrune
