#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/TutorialQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateDailyQuest() {
  Open(DailyQuestPopup);
}
void ContentUI::DeactivateDailyQuest() {
  Close(DailyQuestPopup, Container::Hide);
}

void ContentUI::ActivateWeeklyQuest() {
  Open(WeeklyQuestPopup);
}
void ContentUI::DeactivateWeeklyQuest() {
  Close(WeeklyQuestPopup, Container::Hide);
}

void ContentUI::ActivateTutorialQuest() {
  OpenOnFirstUse(TutorialQuestPopup);
}
void ContentUI::DeactivateTutorialQuest() {
  if (TutorialQuestPopup) Discard(TutorialQuestPopup, Container::Hide);
}

void ContentUI::ActivateNewMap() {
  OpenOnFirstUse(NewMapQuestPopup);
}
void ContentUI::DeactivateNewMap() {
  Discard(NewMapQuestPopup, Container::Hide);
}

void ContentUI::ActivateRoulettePopup() {
  Open(RoulettePopup, [this](auto& window) { window.Initilalize(this); });
}
void ContentUI::DeactivateRoulettePopup() {
  Close(RoulettePopup, Container::Hide);
}

void ContentUI::ActivateConsumeEvent() {
  Open(ConsumeEventPopup);
}
void ContentUI::DeactivateConsumeEvent() {
  Close(ConsumeEventPopup, Container::Hide);
}

}  // namespace kestrune
