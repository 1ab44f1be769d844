#include "game/gacha/GetEffectPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(GetEffectPopup);

void GetEffectPopup::InitializeWithClassUp() {
  PENDING();
  BindUIEventListener();
}

void GetEffectPopup::InitializeWithDragonSword(int) {
  PENDING();
  BindUIEventListener();
}

void GetEffectPopup::InitializeWithDragon(int) {
  PENDING();
  BindUIEventListener();
}

void GetEffectPopup::Close() {
  Dismiss();
  CloseAction.Run();
}

}  // namespace kestrune
