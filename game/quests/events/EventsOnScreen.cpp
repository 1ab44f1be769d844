#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/ConsumeEventRankPopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/quests/events/RouletteQuestPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshRouletteQuests() {
  const auto window = ContentUI::Instance().RoulettePopup;
  if (!IsOpen(window)) return;
  window->CheckMissionNotice();
  if (IsOpen(window->QuestPopup)) window->QuestPopup->CheckAllProgress();
}

void OnScreen::RefillRouletteQuests() {
  const auto window = ContentUI::Instance().RoulettePopup;
  if (!IsOpen(window)) return;
  window->CheckMissionNotice();
  if (IsOpen(window->QuestPopup)) window->QuestPopup->InitQuestItems();
}

void OnScreen::RefreshSpendEvent() {
  if (const auto window = ContentUI::Instance().ConsumeEventPopup; IsOpen(window)) window->CheckAllProgress();
}

void OnScreen::OutdateSpendRanks() {
  if (const auto window = ContentUI::Instance().ConsumeEventPopup) window->RankPopup->ShouldUpdateRank = true;
}

}  // namespace kestrune
