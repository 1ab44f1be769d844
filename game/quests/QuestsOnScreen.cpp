#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/rules/OnScreen.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

void OnScreen::RefreshDailyQuests() {
  if (const auto window = ContentUI::Instance().DailyQuestPopup; IsOpen(window)) window->CheckAllProgress();
}

void OnScreen::RefreshWeeklyQuests() {
  if (const auto window = ContentUI::Instance().WeeklyQuestPopup; IsOpen(window)) window->CheckAllProgress();
}

void OnScreen::RefreshNewMapQuests() {
  if (const auto window = ContentUI::Instance().NewMapQuestPopup; IsOpen(window)) window->CheckAllProgress();
}

void OnScreen::RefillDailyQuests() {
  if (const auto window = ContentUI::Instance().DailyQuestPopup; IsOpen(window))
    window->Initialize(&ContentUI::Instance());
}

int OnScreen::WeeklyCostume() {
  const auto window = ContentUI::Instance().WeeklyQuestPopup;
  return window ? window->CustomRewardID : -1;
}

}  // namespace kestrune
