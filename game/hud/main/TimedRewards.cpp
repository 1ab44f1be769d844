#include <ctime>

#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

// The hours of the day in which each reward can be taken, where the player is now: from the first hour up to, but not
// including, the second.
constexpr std::pair<int, int> RewardHours[] = {{9, 17}, {18, 24}};

}  // namespace

void HUD::CheckNotiReward() {
  const std::time_t now = Time::DeviceSeconds();
  // localtime_r would not follow the player to another time zone.
  const int hour = std::localtime(&now)->tm_hour;
  const std::vector<int>& taken = Root::Instance()->UserData->NotiReward;
  for (int i = 0; i < std::ssize(RewardHours); ++i)
    if (taken.at(i) == 0 && hour >= RewardHours[i].first && hour < RewardHours[i].second)
      ShownContentUI().ActivateNotiRewardPopup(i);
}

}  // namespace kestrune
