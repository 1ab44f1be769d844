#include "game/quests/WeeklyQuestPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(WeeklyQuestPopup);

void WeeklyQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void WeeklyQuestPopup::CheckAllProgress() {
  PENDING();
}

void WeeklyQuestPopup::Close() {
  contentUI->DeactivateWeeklyQuest();
}

}  // namespace kestrune
