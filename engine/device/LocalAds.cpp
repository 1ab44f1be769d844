#include "engine/device/LocalAds.h"

#include "engine/device/StandInSheet.h"

namespace kestrune {

namespace {

class AdCard : public RewardedAd, public std::enable_shared_from_this<AdCard> {
 public:
  bool CanShow() const override { return !isShown; }
  void Show(std::function<void()> onReward) override {
    isShown = true;
    StandInSheet::Open("Device/AdCard", [self = shared_from_this(), onReward = std::move(onReward)](bool isWatched) {
      if (isWatched) onReward();
      if (self->OnClosed) self->OnClosed();
    });
  }

 private:
  bool isShown = false;
};

}  // namespace

Task<std::shared_ptr<RewardedAd>> LocalAds::Load(std::string) {
  return Answer<std::shared_ptr<RewardedAd>>(std::make_shared<AdCard>());
}

}  // namespace kestrune
