#include "game/battle/stage/FinalStageRewardPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FinalStageRewardPopup);

void FinalStageRewardPopup::Initialize(Ref<ContentUI> content, Action ok) {
  contentUI = content;
  okAction = std::move(ok);
  Dia->SetText(std::to_string(Root::Instance()->RemoteData->FinalStageDia));
  BindUIEventListener();
}

void FinalStageRewardPopup::BindButtons() {
  Button->OnClick.Add(this, &FinalStageRewardPopup::Close);
}

void FinalStageRewardPopup::Close() {
  Action ok = std::exchange(okAction, {});
  contentUI->DeactivateFinalStageReward();
  ok.Run();
}

}  // namespace kestrune
