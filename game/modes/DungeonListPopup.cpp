#include "game/modes/DungeonListPopup.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "game/app/Pending.h"
#include "game/modes/DungeonListItem.h"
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

void DungeonListPopup::MinizieButtons() {
  for (const Ref<Button>& button : {CharBtn, DragonBtn, BoxBtn, TownBtn, ShopBtn})
    Tween::Scale(button, 0, 0.5f).RealTime();
}

void DungeonListPopup::Close() {
  contentUI->DeactivateDungeon();
  BackButtonAction.Run();
}

}  // namespace kestrune
