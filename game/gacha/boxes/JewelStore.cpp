#include "game/gacha/boxes/JewelStore.h"

#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(JewelStore);

void JewelStore::OnCreate() {
  BoxStore::OnCreate();
  Root& root = *Root::Instance();
  for (Event<int>* onChangeKeys : {&root.OnChangeJewelKey1, &root.OnChangeJewelKey2, &root.OnChangeJewelKey3})
    onChangeKeys->Add(this, &JewelStore::UpdateItems);
}

void JewelStore::Initialize() {
  Open(Item::JewelKey1, Root::Instance()->RemoteData->DailyFreeJewelKey, &UserData::JewelFree);
  if (std::exchange(IsOnJewelTutorial, false)) StartRoutine(TutorialRoutine());
}

void JewelStore::CheckStoreDot() {
  ContentUI::Instance().StorePopup->CheckJewelDot();
}

Routine JewelStore::TutorialRoutine() {
  co_await NextFrame{};
  GuideToFirstBox();
}

}  // namespace kestrune
