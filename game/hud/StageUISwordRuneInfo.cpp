#include "game/hud/StageUISwordRuneInfo.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(StageUISwordRuneInfo);

void StageUISwordRuneInfo::Initialize(Ref<ContentUI> content, int) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void StageUISwordRuneInfo::Close() {
  contentUI->DeactivateSwordRuneInfo();
}

}  // namespace kestrune
