/*
 * Shows the details of one membership and lets the player buy it or collect its daily rubies.
 * Initialize stores the index and the product, fills the texts and then binds the buttons.
 * CheckButton derives the state of both buttons from Membership, so it has to run again after a
 * claim or a change of ownership. Claims go through Membership::ClaimDaily and purchases through
 * InAppPurchase.
 */
#include "game/shop/membership/MembershipInfoPopup.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/TableArray.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/MembershipData.h"
#include "game/hud/Notices.h"
#include "game/rules/ItemData.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/membership/Membership.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(MembershipInfoPopup);

namespace {

// Stops at the shorter of the two lists, so a page with fewer labels than counts is filled as far
// as it goes and surplus labels keep their text.
void Write(const std::vector<Ref<Label>>& labels, std::initializer_list<TextValue> counts) {
  for (std::size_t i = 0; i < std::min(labels.size(), counts.size()); ++i)
    labels[i]->SetText(NumberText(counts.begin()[i]));
}

void Write(const std::vector<Ref<Label>>& labels, const DungeonMembershipData* row) {
  if (!row) return;
  // The order of the values must match the order of the labels in the scene, since they are paired
  // by position alone.
  Write(labels, {row->BuyRewardCntVal[1], row->DailyRuby, row->DungeonMaxKey1, row->DungeonMaxKey2, row->DungeonMaxKey3,
                 row->DungeonMaxKey4, row->DungeonMaxKey5});
}

}  // namespace

void MembershipInfoPopup::Initialize(int index, const IAPData& product) {
  membershipIdx = index;
  // Only the address is kept, so the product must outlive its use by this window.
  data = &product;
  for (int page = 0; page < std::ssize(InfoUI); ++page) InfoUI[page]->SetShown(page == index);
  Valuation->SetText(Localized(Texts::Value, product.Valuation));
  Price->SetText(Root::Instance()->InApp->GetLocalizePrice(product.Google_PID));
  DailyRuby->SetText(NumberText(Membership(index).DailyRuby()));
  CheckButton();
  UpdateMembershipItemCount();
  BindUIEventListener();
}

void MembershipInfoPopup::BindButtons() {
  GetRewardBtn->OnClick.Add(this, &MembershipInfoPopup::GetDailyReward);
  BuyIAPBtn->OnClick.Add(this, &MembershipInfoPopup::TryBuyProduct);
}

void MembershipInfoPopup::CheckButton() {
  const Membership membership(membershipIdx);
  ApplyingText->SetText(membership.StatusText());
  // The two buttons exclude each other: one buys what is not owned, the other collects from what
  // is.
  BuyIAPBtn->object->SetShown(!membership.IsOwned());
  GetRewardBtn->object->SetShown(membership.IsOwned());
  SetButtonSprite(*GetRewardBtn, membership.HasDailyReward() ? YellowButton : GrayButton);
}

void MembershipInfoPopup::UpdateMembershipItemCount() {
  const GameData& tables = *Root::Instance()->GameData;
  Write(Membership1_ItemCounts, tables.GetTableDataByID<MembershipData1>(0));
  Write(Membership2_ItemCounts, tables.GetTableDataByID<MembershipData2>(0));
  if (const auto* row = tables.GetTableDataByID<MembershipData3>(0))
    Write(Membership3_ItemCounts, {row->BuyRewardCntVal[1], row->DailyRuby, row->MaxFishing, row->MaxLumbery,
                                   row->MaxCook, row->FishingReward, row->FarmReward});
  if (const auto* row = tables.GetTableDataByID<MembershipData4>(0)) {
    const TableArray<int> counts = row->BuyRewardCntVal;
    Write(Membership4_ItemCounts, {row->DailyRuby, counts[0], counts[1], counts[2], counts[3]});
  }
}

void MembershipInfoPopup::GetDailyReward() {
  std::vector<ItemData> rewards;
  Membership(membershipIdx).ClaimDaily(Contents::MEMBERSHIP1_DAILYREWARD, rewards);
  // The list stays empty when the membership is not owned or today's rubies are taken, so a tap on
  // the gray button ends here.
  if (rewards.empty()) return;
  CheckButton();
  CheckNotices({Notice::Membership});
  ShowRewards(rewards);
}

void MembershipInfoPopup::TryBuyProduct() {
  InAppPurchase& shop = *Root::Instance()->InApp;
  const Membership membership(membershipIdx);
  // A purchase that is still awaited does not count as owned yet, so this test comes first to keep
  // the player from ordering it again.
  if (shop.IsAwaited(membership.Asset())) return Toast(Texts::InTheMail);
  if (!membership.IsOwned()) shop.Order(*data, {});
}

}  // namespace kestrune
