#include "game/modes/DungeonListPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DungeonListPopup);

void DungeonListPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void DungeonListPopup::SetDungeonScrollTarget(int) {
  PENDING();
}

void DungeonListPopup::Close() {
  contentUI->DeactivateDungeon();
  BackButtonAction.Run();
}

}  // namespace kestrune
