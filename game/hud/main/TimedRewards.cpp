#include <ctime>

#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

// The hours of the device's day in which each reward can be taken; the last one is left out.
constexpr std::pair<int, int> RewardHours[] = {{9, 17}, {18, 24}};

}  // namespace

void HUD::CheckNotiReward() {
  const std::time_t now = Time::DeviceSeconds();
  std::tm local{};
  localtime_r(&now, &local);
  const std::vector<int>& taken = Root::Instance()->UserData->NotiReward;
  for (int i = 0; i < std::ssize(RewardHours); ++i)
    if (taken.at(i) == 0 && local.tm_hour >= RewardHours[i].first && local.tm_hour < RewardHours[i].second)
      ShownContentUI().ActivateNotiRewardPopup(i);
}

}  // namespace kestrune
