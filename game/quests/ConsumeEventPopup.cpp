#include "game/quests/ConsumeEventPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ConsumeEventPopup);

void ConsumeEventPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void ConsumeEventPopup::CheckAllProgress() {
  PENDING();
}

void ConsumeEventPopup::Close() {
  contentUI->DeactivateConsumeEvent();
}

}  // namespace kestrune
