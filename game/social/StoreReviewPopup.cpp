#include "game/social/StoreReviewPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/ui/PopupManager.h"

namespace kestrune {

REGISTER(StoreReviewPopup);

void StoreReviewPopup::OnCreate() {
  OKBtn->OnClick.Add(this, [this] { Answer(OK); });
  CancelBtn->OnClick.Add(this, [this] { Answer(Cancel); });
}

void StoreReviewPopup::ShowPopup(Action ok, Action cancel) {
  OK = std::move(ok);
  Cancel = std::move(cancel);
}

void StoreReviewPopup::Answer(Action action) {
  Root::Instance()->SetTimeScale(1);
  action.Run();
  object->Hide();
  PopupManager::Instance()->RemovePopup(this);
}

}  // namespace kestrune
