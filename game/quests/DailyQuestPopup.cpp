#include "game/quests/DailyQuestPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DailyQuestPopup);

void DailyQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void DailyQuestPopup::CheckAllProgress() {
  PENDING();
}

void DailyQuestPopup::Close() {
  contentUI->DeactivateDailyQuest();
}

}  // namespace kestrune
