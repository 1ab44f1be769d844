#include "game/arena/StageRankPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(StageRankPopup);

void StageRankPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void StageRankPopup::Close() {
  contentUI->DeactivateStageRankPopup();
}

}  // namespace kestrune
