#include "game/hud/StageUIFusionRuneInfo.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(StageUIFusionRuneInfo);

void StageUIFusionRuneInfo::Initialize(Ref<ContentUI> content, int, int) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void StageUIFusionRuneInfo::Close() {
  contentUI->DeactivateFusionRuneInfo();
}

}  // namespace kestrune
