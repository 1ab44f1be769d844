#include "game/arena/StageRankPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::OutdateStageRanks() {
  if (const auto window = ContentUI::Instance().StageRankPopup) window->ShouldUpdateStageRank = true;
}

void OnScreen::OutdateKillRanks() {
  if (const auto window = ContentUI::Instance().StageRankPopup) window->ShouldUpdateKillRank = true;
}

}  // namespace kestrune
