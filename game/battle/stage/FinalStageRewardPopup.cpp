#include "game/battle/stage/FinalStageRewardPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FinalStageRewardPopup);

void FinalStageRewardPopup::Initialize(Ref<ContentUI> content, Action ok) {
  contentUI = content;
  okAction = std::move(ok);
  PENDING();
  BindUIEventListener();
}

void FinalStageRewardPopup::Close() {
  Action ok = std::exchange(okAction, {});
  contentUI->DeactivateFinalStageReward();
  ok.Run();
}

}  // namespace kestrune
