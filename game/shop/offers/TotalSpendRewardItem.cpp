/*
 * Runs one reward tier, from showing its goal to paying its rewards. The goal is the local price
 * of a reference product times the row's SpendPoint, and the player's TotalSpendPrice is measured
 * against it. Initialize must set data before the other methods run, because they all draw on the
 * row directly or through each other. The claimed mark lives in the user data under the row's ID,
 * and CheckCanGetReward turns both states into the visible buttons.
 */
#include "game/shop/offers/TotalSpendRewardItem.h"

#include <algorithm>

#include "engine/base/Decimal.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/hud/Notices.h"
#include "game/net/UserInfo.h"
#include "game/rules/EventPrizes.h"
#include "game/rules/ItemData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/SavedList.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/PackRewardItem.h"
#include "game/shop/StorePopup.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/social/chat/ChatManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardPicture.h"
#include "game/ui/Shortcuts.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TotalSpendRewardItem);

namespace {

constexpr int ThresholdText = 97029;
constexpr int LastStepWithoutShop = 8;

std::string_view ReferenceProduct() {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<IAPData>(0);
  return row ? row->Google_PID : "";
}

bool IsCoworker(int key) {
  return RewardKey(key).kind == RewardKind::Coworker;
}

}  // namespace

void TotalSpendRewardItem::OnCreate() {
  GetRewardBtn->OnClick.Add(this, &TotalSpendRewardItem::Claim);
  MoveShopBtn->OnClick.Add(this, &TotalSpendRewardItem::GoToShop);
}

void TotalSpendRewardItem::Initialize(Ref<TotalSpendPopup> window, const TotalSpendRewardData& row) {
  popup = window;
  data = &row;
  InitRewardItem();
  UpateSpendAmount();
  UpdateSpendExp();
  CheckCanGetReward();
}

// A claimed tier shows the pair as the table has it, while an unclaimed one shows what PrizeFor
// makes of it. The click handler holds the window and the key by value, since it outlives this
// loop, and opens the information panel for coworkers only.
void TotalSpendRewardItem::InitRewardItem() {
  const auto cells = ShowEntries<PackRewardItem>(*Content, *ItemPrefab, data->ItemList.size());
  for (int i = 0; i < data->ItemList.size(); ++i) {
    const std::pair reward(data->ItemList[i], data->ItemCnt[i]);
    const auto [key, count] = IsClaimed() ? reward : PrizeFor(reward.first, reward.second);
    cells[i]->InitWithReward(key, count, [window = popup, key] {
      if (window && IsCoworker(key)) window->InfoPopup->Show();
    });
  }
}

// With a local price of 1.99 and a SpendPoint of 5 the goal is 9.95 in the player's currency.
// Decimal arithmetic keeps such products exact.
Decimal TotalSpendRewardItem::Threshold() const {
  return Root::Instance()->InApp->GetLocalPrice(ReferenceProduct()) * Decimal(data->SpendPoint);
}

// A currency code containing VND follows the amount, and other codes precede it: 50000 VND, but
// USD 9.95.
void TotalSpendRewardItem::UpateSpendAmount() {
  const std::string code = Root::Instance()->InApp->GetCurrencyCode(ReferenceProduct()), amount = Threshold().ToText();
  const bool amountLeads = code.find("VND") != code.npos;
  TotalSpendAmount->SetText(
      Localized(ThresholdText, amountLeads ? " " + amount + " " + code : " " + code + " " + amount));
}

// Rounds up so that the goal shown is not below the real one: 9.951 with two digits becomes 9.96.
// Trailing zeros are dropped, so 9.90 reads 9.9, and a negative digit count is treated as 0.
std::string TotalSpendRewardItem::FormatWithCeiling(Decimal value, int digits) {
  return FormatText("{0:0.##}", value.Ceiling(std::max(digits, 0)));
}

void TotalSpendRewardItem::UpdateSpendExp() {
  const Decimal spent = Root::Instance()->UserData->TotalSpendPrice, threshold = Threshold();
  TotalSpendExp->SetText(FormatText("{0:0.##}/{1}", spent, FormatWithCeiling(threshold, 2)));
  // Spending 5 of 20 fills a quarter, and spending 30 of 20 stops at a full gauge. A threshold of
  // 0, as with a price of 0, gives an empty gauge and avoids the division.
  TotalSpendGauge->Fill = threshold > 0 ? float(std::min(spent.ToDouble() / threshold.ToDouble(), 1.0)) : 0;
}

// The price is tested first because a price of 0 would make the threshold 0, which a player who
// has spent nothing would meet.
bool TotalSpendRewardItem::HasSpendEnough() const {
  return OnScreen::PriceOf(ReferenceProduct()) > 0 && Root::Instance()->UserData->TotalSpendPrice >= Threshold();
}

bool TotalSpendRewardItem::IsClaimed() const {
  return ReadAt(Root::Instance()->UserData->TotalSpendRewardGet, data->ID) >= 1;
}

bool TotalSpendRewardItem::CanGetReward() const {
  return HasSpendEnough() && !IsClaimed();
}

// A claimed tier counts as reached even when the spending test fails, for instance while the price
// is unknown, so it does not send the player back to the shop. Its claim button stays visible, but
// Claim then returns without effect; the dot marks only what can still be taken.
void TotalSpendRewardItem::CheckCanGetReward() {
  const bool isReached = IsClaimed() || HasSpendEnough();
  RewardGet->SetShown(IsClaimed());
  Dot->SetShown(CanGetReward());
  GetRewardBtn->object->SetShown(isReached);
  MoveShopBtn->object->SetShown(!isReached);
}

void TotalSpendRewardItem::Claim() {
  if (!CanGetReward()) return;
  Root& root = *Root::Instance();
  // The mark is written before any reward is given, so a second press stops at the check above. It
  // also has to precede the refresh at the end, which reads it.
  WriteAt(root.UserData->TotalSpendRewardGet, data->ID, 1, UserData::DataType::UserInfo);
  std::vector<ItemData> rewards;
  for (int i = 0; i < data->ItemList.size(); ++i) {
    const int key = data->ItemList[i];
    // All rewards are gathered into one list and shown together after the loop. Each coworker
    // among them is announced in the chat as well.
    root.SetRewardItemDatas(key, data->ItemCnt[i], rewards, Contents::TOTAL_SPEND_REWARD);
    if (IsCoworker(key))
      root.ChatManager->SendBroadCastMessage(Texts::HasDrawn, root.UserInfo->Nickname, RewardPicture::Of(key).NameKey,
                                             -1);
  }
  ShowRewards(rewards);
  CheckNotices({Notice::TotalSpend});
  CheckCanGetReward();
}

// Tutorial steps up to 8 give a message and leave the window open; from step 9 on it is closed
// through its own button before the shop opens.
void TotalSpendRewardItem::GoToShop() {
  if (int(Root::Instance()->UserData->Tutorial) <= LastStepWithoutShop) return Toast(Texts::NotOpenYet);
  popup->CloseBtn->Press();
  OpenStoreTab(StorePopup::Packages);
}

}  // namespace kestrune
