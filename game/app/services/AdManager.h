#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

class RewardedAd;

// Keeps one rewarded advertisement ready, and rewards who has watched it.
class AdManager : public Component {
  CONTENT(AdManager);

 public:
  // The only kind of reward that there are advertisements for.
  static constexpr const char* RewardType = "TEST";
  // For each kind of timer, each dungeon and box, and the offline reward.
  static constexpr int AdsPerDay = 2;

  // Made when it is first asked for.
  static AdManager* Instance();

  bool IsRewardedAdReady = false;

  // Asks for the player's consent, then loads the first advertisement.
  void InitAd();
  // The callback runs once the reward is earned, at once for who has bought freedom from advertisements, and else
  // never.
  void ShowRewardedAd(std::string rewardType, Action callback);
  void LoadRewardedAd(std::string rewardType);
  static std::string GetRewardedAdID();

  void OnStart() override;

 private:
  Routine AskConsent();
  Routine InitializeAds();
  Routine Load(std::string rewardType, std::string unit);
  void RegisterReloadHandler(RewardedAd& ad, std::string rewardType);
  Routine RewardCallback(Action callback);

  std::shared_ptr<RewardedAd> _rewardedAd;
  bool adInit = false;
};

}  // namespace kestrune
