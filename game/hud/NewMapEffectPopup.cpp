#include "game/hud/NewMapEffectPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(NewMapEffectPopup);

void NewMapEffectPopup::Initialize(Ref<ContentUI> content, const NewMapQuestData&) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void NewMapEffectPopup::Close() {
  contentUI->DeactiateNewMapEffectPopup();
}

}  // namespace kestrune
