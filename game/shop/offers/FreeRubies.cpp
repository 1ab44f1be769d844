/*
 * Pays out a daily gift of rubies against a counter that the caller owns. The shorter overload
 * takes the amount from the remote configuration and leaves the rest to the longer one.
 */
#include "game/shop/offers/FreeRubies.h"

#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/rules/ItemData.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/RewardWindow.h"

namespace kestrune {

void ClaimFreeRubies(int& claimsToday, Contents source) {
  ClaimFreeRubies(claimsToday, source, Root::Instance()->RemoteData->DailyFreeDia);
}

void ClaimFreeRubies(int& claimsToday, Contents source, int amount) {
  if (claimsToday >= 1) return;
  Root& root = *Root::Instance();
  // The counter is raised before the rubies are added, so a repeated call returns above without
  // paying again.
  SaveManager::SetEncrypted(claimsToday, claimsToday + 1, UserData::DataType::DailyFree);
  const ItemData rubies = root.AddRewardByID(Item::Dia, amount, source);
  root.HUD->RewardWindow->object->Show();
  root.HUD->RewardWindow->InitializeItemList({rubies}, true);
}

}  // namespace kestrune
