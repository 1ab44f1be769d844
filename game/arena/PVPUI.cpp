#include "game/arena/PVPUI.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(PVPUI);

void PVPUI::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void PVPUI::DeactivateBattleListPopup() {
  PENDING();
}

void PVPUI::Close() {
  contentUI->DeactivatePVP();
}

void PVPUI::ActivateStorePopup() {
  PENDING();
}

void PVPUI::ChangePVPTicket(int) {
  PENDING();
}

}  // namespace kestrune
