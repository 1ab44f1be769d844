#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/rules/ItemData.h"
#include "game/rules/OnScreen.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardWindow.h"

namespace kestrune {

void OnScreen::AnnounceContent(std::string_view icon, int text) {
  const Root& root = *Root::Instance();
  root.HUD->ActivateContentAlert(std::string(icon), Localized(text));
}

void OnScreen::ShowRewards(const std::vector<ItemData>& rewards) {
  kestrune::ShowRewards(rewards);
}

void OnScreen::AfterRewards(Action action) {
  Root::Instance()->HUD->RewardWindow->RunAfterClose(std::move(action));
}

}  // namespace kestrune
