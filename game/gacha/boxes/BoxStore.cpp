#include "game/gacha/boxes/BoxStore.h"

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Touches.h"
#include "game/app/Root.h"
#include "game/gacha/boxes/BoxGacha.h"
#include "game/gacha/boxes/BoxStoreItem.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/shop/store/StoreDailyFreeItem.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(BoxStore);

void BoxStore::OnCreate() {
  for (const Ref<Button>& button : {ProbabilityButton1, ProbabilityButton2})
    button->OnClick.Add(this, [this] { ProbabilityPopup->Show(); });
  ProbabilityExit->OnClick.Add(this, [this] { ProbabilityPopup->Hide(); });
  // The top box takes rubies without a question, and may lie where the player taps to close the result.
  ResultWindow->ExitBtn->OnClick.Add(this,
                                     [this] { Touches::AwaitReading(GachaItems.at(BoxKind::TopBox)->TenBtn->object); });
}

void BoxStore::OnHide() {
  if (ResultWindow) ResultWindow->object->Hide();
  if (ProbabilityPopup) ProbabilityPopup->Hide();
}

void BoxStore::Open(Item gift, int giftCount, int UserData::* claimed) {
  Scroll->SetVerticalPosition(1);
  for (int box = 0; box < std::ssize(GachaItems); ++box) GachaItems[box]->Initialize(ResultWindow, box);

  FreeItem->Offer(gift, giftCount, claimed, [this] { CheckStoreDot(); });
}

void BoxStore::RefreshAfterReset() {
  FreeItem->Renew();
  UpdateItems(0);
}

void BoxStore::UpdateItems(int) {
  if (!object->IsShownInTree()) return;
  for (const Ref<BoxStoreItem>& item : GachaItems) item->UpdateBtns();
}

void BoxStore::GuideToFirstBox() {
  Scroll->SetVerticalPosition(0);
  Root::Instance()->TutorialUI->ActivateHand("animation", GachaItems.at(0)->OneBtn->object, {}, false, false, true);
}

bool BoxStore::TakeBackKey() {
  if (ResultWindow->object->IsShown()) return true;
  if (!ProbabilityPopup->IsShown()) return false;
  ProbabilityExit->Press();
  return true;
}

}  // namespace kestrune
