/*
 * Runs a gift cell that can be claimed once per offer. Offer stores the gift, a pointer to a
 * counter in the player's state and a callback; Renew wraps these into an action for Initialize.
 * Claim grants the reward and then runs that action. Renew needs an earlier Offer, which sets the
 * counter it reads.
 */
#include "game/shop/store/StoreDailyFreeItem.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/hud/Notices.h"
#include "game/shop/PackRewardItem.h"
#include "game/state/SaveManager.h"

namespace kestrune {

REGISTER(StoreDailyFreeItem);

namespace {

constexpr int DailyGiftText = 62542;

}  // namespace

void StoreDailyFreeItem::OnCreate() {
  GetBtn->OnClick.Add(this, &StoreDailyFreeItem::Claim);
}

void StoreDailyFreeItem::Initialize(Action action, const ItemData& reward) {
  itemData = reward;
  InitPackReward(reward.ID, ToInt(reward.Count));
  Name->SetText(Localized(DailyGiftText));
  GetBtn->Interactable = true;
  getAction = std::move(action);
}

void StoreDailyFreeItem::Offer(Item gift, int count, int UserData::* claimsToday, std::function<void()> afterClaim) {
  itemData.ID = int(gift);
  itemData.Count = count;
  counter = claimsToday;
  onClaimed = std::move(afterClaim);
  Renew();
}

void StoreDailyFreeItem::Renew() {
  object->SetShown((*Root::Instance()->UserData).*counter < 1);
  const auto record = [this] {
    int& claims = (*Root::Instance()->UserData).*counter;
    // Counted before the callback runs, so that a callback which calls Renew finds the claim and
    // leaves the cell hidden.
    SaveManager::SetEncrypted(claims, claims + 1, UserData::DataType::DailyFree);
    object->Hide();
    onClaimed();
    CheckNotices({Notice::Shop});
  };
  Initialize({this, record}, itemData);
}

void StoreDailyFreeItem::InitPackReward(int key, int count) {
  Reward->InitWithAsset(key, count);
}

void StoreDailyFreeItem::Claim() {
  // Switches the button off and reads its former state in one step: a second press returns here
  // until Initialize switches it on again.
  if (!std::exchange(GetBtn->Interactable, false)) return;
  Root::Instance()->AddRewardByItemKey(itemData.ID, ToInt(itemData.Count), Contents::STORE_DAILY_FREE);
  getAction.Run();
}

}  // namespace kestrune
