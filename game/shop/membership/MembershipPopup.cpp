/*
 * Runs the membership window: the cards, the stars, the daily rubies of all memberships and the
 * VIP reward. CheckMembershipStatus redraws it from UserData and is repeated by OnSecond, so a
 * purchase or an expiry shows without a separate signal. The claim methods first save that a
 * reward is taken, then show it and refresh the dots and notices. Details open in a second window,
 * which this one fills, refreshes and dismisses.
 */
#include "game/shop/membership/MembershipPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/data/records/IAPData.h"
#include "game/growth/StatChange.h"
#include "game/growth/hero/CustomizeCharacter.h"
#include "game/hud/Notices.h"
#include "game/net/UserInfo.h"
#include "game/rules/ItemData.h"
#include "game/shop/membership/Membership.h"
#include "game/shop/membership/MembershipInfoPopup.h"
#include "game/shop/membership/MembershipItem.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/PopupManager.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(MembershipPopup);

namespace {

constexpr int TooFewStarsText = 90117;

}  // namespace

void MembershipPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  BindUIEventListener();
  MembershipInfoPopup->Dismiss();
  CheckMembershipStatus();
}

void MembershipPopup::BindButtons() {
  GetAllRewardBtn->OnClick.Add(this, &MembershipPopup::GetAllReward);
  GetVIPRewardBtn->OnClick.Add(this, &MembershipPopup::GetVIPReward);
  VipRewardAnim->SetCustomAttachment();
}

void MembershipPopup::CheckMembershipStatus() {
  // With a MembershipStar of 3, the stars at 0, 1 and 2 are shown.
  for (int i = 0; i < std::ssize(Stars); ++i) Stars[i]->SetShown(i < Root::Instance()->UserData->MembershipStar);
  for (int i = 0; i < std::ssize(MembershipItems); ++i) MembershipItems[i]->Initialize(this, i);
  CheckMemberShipRewardDot();
  CheckVIPRewardGet();
  // The details window has no refresh of its own here, so its buttons and remaining days are kept
  // current from this place.
  if (IsOpen(MembershipInfoPopup)) MembershipInfoPopup->CheckButton();
}

void MembershipPopup::CheckMemberShipRewardDot() {
  if (!object->IsShown()) return;
  for (const Ref<MembershipItem>& item : MembershipItems) item->CheckDot();
  const bool isDue = Root::Instance()->CanGetDailyMemberShipReward();
  GetAllRewardDot->SetShown(isDue);
  SetButtonSprite(*GetAllRewardBtn, isDue ? YellowButton : GrayButton);
}

void MembershipPopup::CheckVIPRewardGet() {
  const Root& root = *Root::Instance();
  const bool isTaken = root.UserData->MemVipGetReward > 0;
  VIPRewardGet->SetShown(isTaken);
  GetVIPRewardBtn->object->SetShown(!isTaken);
  // Until the reward can be taken the button is gray but still answers, with the message in
  // GetVIPReward.
  SetButtonSprite(*GetVIPRewardBtn, root.CanGetMemVipReward() ? YellowButton : GrayButton);
  VIPRewardDot->SetShown(root.CanGetMemVipReward());
}

void MembershipPopup::ActivateMembershipInfo(int index, const IAPData& product) {
  MembershipInfoPopup->object->Show();
  MembershipInfoPopup->Initialize(index, product);
  PopupManager::Instance()->PushPopup(MembershipInfoPopup);
}

void MembershipPopup::GetAllReward() {
  std::vector<ItemData> rewards;
  // ClaimDaily skips what is not owned or already taken, so no test is needed here. It adds the
  // index to the source, so index 2 is booked as the second source after the one named.
  for (int i = 0; i < Membership::Count; ++i) Membership(i).ClaimDaily(Contents::MEMBERSHIP1_GET_ALL_REWARD, rewards);
  CheckMemberShipRewardDot();
  CheckNotices({Notice::Membership});
  if (!rewards.empty()) ShowRewards(rewards);
}

void MembershipPopup::GetVIPReward() {
  Root& root = *Root::Instance();
  if (root.UserData->MemVipGetReward > 0) return;
  if (!root.CanGetMemVipReward()) return Toast(TooFewStarsText);
  // Must be made before the costumes are granted; the callback takes a copy because it can run
  // after this method has returned.
  const StatChange change;
  // Saved before the grant, so that a further tap stops at the first test.
  SaveManager::SetEncrypted(root.UserData->MemVipGetReward, 1, UserData::DataType::UserInfo);
  std::vector<ItemData> rewards;
  // The reward is read from the figure itself, so changing what it wears in the scene changes what
  // is paid.
  for (const CustomSetting& costume : VipRewardAnim->CustomSets)
    root.SetRewardItemDatas(costume.ID, 1, rewards, Contents::MEMBERSHIP_GET_VIP_REWARD);
  ShowRewards(rewards, [change] { change.AnnounceAlways(); });
  CheckNotices({Notice::Membership});
  CheckVIPRewardGet();
}

void MembershipPopup::Close() {
  // The details are a window of their own and are dismissed along with this one.
  MembershipInfoPopup->Dismiss();
  contentUI->DeactivateMemberShip();
}

}  // namespace kestrune
