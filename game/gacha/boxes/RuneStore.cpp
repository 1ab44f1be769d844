#include "game/gacha/boxes/RuneStore.h"

#include "game/app/Root.h"
#include "game/net/RemoteData.h"
#include "game/shop/StorePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(RuneStore);

void RuneStore::OnCreate() {
  BoxStore::OnCreate();
  Root::Instance()->OnChangeDragonTear.Add(this, &RuneStore::UpdateItems);
}

void RuneStore::Initialize() {
  const Root& root = *Root::Instance();
  Open(Item::DragonTear, root.RemoteData->DailyFreeDragonTear, &UserData::RuneFree);
  if (root.IsOnTutorial) StartRoutine(GachaTutorialRoutine());
}

void RuneStore::CheckStoreDot() {
  ContentUI::Instance().StorePopup->CheckRuneDot();
}

Routine RuneStore::GachaTutorialRoutine() {
  co_await RealSeconds{0.1f};
  GuideToFirstBox();
}

}  // namespace kestrune
