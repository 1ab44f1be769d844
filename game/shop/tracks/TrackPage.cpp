/*
 * Runs the page of one pass or fund: price, premium totals, steps, claiming and buying. Asset
 * selects the RewardTrack that supplies rows, progress and marks, while PassID selects the product
 * to order. Initialize redraws the whole page, whereas GetAllItem, called from a step's button,
 * claims and refreshes only the list. Buy just places an order; ownership is read from the
 * player's state when the page is next initialized.
 */
#include "game/shop/tracks/TrackPage.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/FundData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/RewardTrackData.h"
#include "game/hud/Notices.h"
#include "game/rules/ItemData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/tracks/RewardTrack.h"
#include "game/shop/tracks/TrackItem.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(TrackPage);

namespace {

constexpr int OwnedText = 90922;

}  // namespace

const RewardTrack& TrackPage::Track() const {
  return RewardTrack::Of(Item(Asset));
}

void TrackPage::OnCreate() {
  PassBuyBtn->OnClick.Add(this, &TrackPage::Buy);
}

void TrackPage::Initialize() {
  const bool isOwned = Track().IsOwned();
  SetVIPReward();
  Passbought->SetShown(isOwned);
  PassBuyText->object->SetShown(!isOwned);
  PassBuyText->SetText(Root::Instance()->InApp->PriceTextOf(PassID));
  SetButtonSprite(*PassBuyBtn, isOwned ? GrayButton : YellowButton);
  PassScrollView->InitItemView(this, Track().Rows());
  PassScrollView->ScrollTo(GetScrollIdx());
  PassScrollView->UpdateElements();
  // Exp is null for a pass, so the level and gauge widgets are touched for funds only.
  if (Track().Exp) InitFundExp();
}

void TrackPage::SetVIPReward() {
  // Totals the first two premium rewards over all steps, claimed or not: steps that pay 100, 200
  // and 300 show 600. The sums are 64 bits wide because a long table of int counts could overflow
  // an int.
  std::int64_t first = 0, second = 0;
  for (const RewardTrackData* row : Track().Rows()) {
    first += row->PremiumRewardCntVal[0];
    second += row->PremiumRewardCntVal[1];
  }
  VIPReward1->SetText(NumberText(first));
  VIPReward2->SetText(NumberText(second));
}

void TrackPage::InitFundExp() {
  const Root& root = *Root::Instance();
  const int level = (*root.UserData).*Track().Progress;
  const auto* row = root.GameData->GetTableDataByID<FundData>(Track().Table, level);
  const std::int64_t exp = Track().Exp(*root.UserData), needed = row ? row->ExpVal : 0;
  FundLv->SetText(NumberText(level));
  FundExp->SetText(FormatText("{0}/{1}", exp, needed));
  // 30 of 120 fills a quarter. A level without a row needs 0, so the gauge shows full and nothing
  // is divided by zero.
  FundGauge->Fill = exp < needed ? float(exp) / float(needed) : 1;
}

int TrackPage::GetScrollIdx() const {
  const auto rows = Track().Rows();
  // The mark is a row ID, not an index: with IDs 1, 2, 3 and mark 2 the result is 1. A mark that
  // matches no row gives 0, the start of the list.
  const auto last = std::ranges::find(rows, (*Root::Instance()->UserData).*Track().Claimed, &RewardTrackData::ID);
  return last == rows.end() ? 0 : int(last - rows.begin());
}

void TrackPage::GetAllItem() {
  const std::vector<ItemData> rewards = Track().ClaimAll();
  // With nothing due, no reward window opens and nothing is saved.
  if (rewards.empty()) return;
  // Follows the claim, so that the notices are worked out from the raised marks.
  CheckNotices({Track().Exp ? Notice::Fund : Notice::Pass});
  ShowRewards(rewards);
  if (ScrollsAfterClaim) PassScrollView->ScrollTo(GetScrollIdx());
  // Needed with or without the scroll, as one claim can change the marks of several visible steps.
  PassScrollView->UpdateElements();
  Root::Instance()->SaveManger->Save();
}

void TrackPage::Buy() {
  const Root& root = *Root::Instance();
  // An awaited asset stops the order even while the track is not owned yet, so it is not ordered
  // twice.
  if (root.InApp->IsAwaited(Asset)) return Toast(Texts::InTheMail);
  if (Track().IsOwned()) return Toast(OwnedText);
  if (const auto* product = root.GameData->GetTableDataByID<IAPData>(PassID)) root.InApp->Order(*product, {});
}

}  // namespace kestrune
