#include "game/quests/RoulettePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(RoulettePopup);

void RoulettePopup::Initilalize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void RoulettePopup::Close() {
  contentUI->DeactivateRoulettePopup();
}

}  // namespace kestrune
