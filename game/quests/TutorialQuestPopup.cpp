#include "game/quests/TutorialQuestPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TutorialQuestPopup);

void TutorialQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void TutorialQuestPopup::Close() {
  contentUI->DeactivateTutorialQuest();
}

}  // namespace kestrune
