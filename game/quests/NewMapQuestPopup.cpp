#include "game/quests/NewMapQuestPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(NewMapQuestPopup);

void NewMapQuestPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void NewMapQuestPopup::CheckAllProgress() {
  PENDING();
}

void NewMapQuestPopup::Close() {
  contentUI->DeactivateNewMap();
}

}  // namespace kestrune
