#include "game/app/Pending.h"
#include "game/quests/ConsumeEventPopup.h"
#include "game/quests/ConsumeEventRankPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshRouletteQuests() {
  PENDING();
}

void OnScreen::RefreshSpendEvent() {
  if (const auto window = ContentUI::Instance().ConsumeEventPopup; IsOpen(window)) window->CheckAllProgress();
}

void OnScreen::RefillRouletteQuests() {
  PENDING();
}

void OnScreen::OutdateSpendRanks() {
  if (const auto window = ContentUI::Instance().ConsumeEventPopup) window->RankPopup->ShouldUpdateRank = true;
}

}  // namespace kestrune
