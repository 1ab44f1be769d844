#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/rules/ItemData.h"
#include "game/rules/OnScreen.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardWindow.h"

namespace kestrune {

void OnScreen::AnnounceTrips() {
  constexpr int TripsOpenText = 102028;
  Root::Instance()->HUD->ActivateContentAlert("ui_main_bottom_icon_30", Localized(TripsOpenText), {}, "DragonTrip");
}

void OnScreen::ShowRewards(const std::vector<ItemData>& rewards) {
  kestrune::ShowRewards(rewards);
}

void OnScreen::AfterRewards(Action action) {
  Root::Instance()->HUD->RewardWindow->RunAfterClose(std::move(action));
}

}  // namespace kestrune
