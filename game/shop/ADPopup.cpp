#include "game/shop/ADPopup.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/MembershipData.h"
#include "game/rules/SavedList.h"
#include "game/shop/InAppPurchase.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(ADPopup);

namespace {

constexpr int AdFreeProduct = 22;

}  // namespace

void ADPopup::Initailize(Ref<ContentUI> content, Action rewardAction) {
  const Root& root = *Root::Instance();
  contentUI = content;
  adRewardAction = std::move(rewardAction);
  data = root.GameData->GetTableDataByID<IAPData>(AdFreeProduct);
  Price->SetText(data ? root.InApp->GetLocalizePrice(data->Google_PID) : "");
  UpdateMembershipItemCount();
  BindUIEventListener();
}

void ADPopup::UpdateMembershipItemCount() {
  const auto* pass = Root::Instance()->GameData->GetTableDataByID<MembershipData4>(0);
  if (!pass) return;
  Membership4_ItemCounts.at(0)->SetText(NumberText(pass->DailyRuby));
  for (int i = 0; i < pass->BuyRewardCntVal.size() && i + 1 < std::ssize(Membership4_ItemCounts); ++i)
    Membership4_ItemCounts[i + 1]->SetText(NumberText(pass->BuyRewardCntVal[i]));
}

void ADPopup::BindButtons() {
  AdBtn->OnClick.Add(this, &ADPopup::WatchAd);
  BuyBtn->OnClick.Add(this, &ADPopup::Buy);
}

void ADPopup::WatchAd() {
  adRewardAction.Run();
  Close();
}

void ADPopup::Buy() {
  const Root& root = *Root::Instance();
  if (!data) return;
  if (root.IsIAPAssetInMail(int(Item::ADFree))) return Toast(Texts::InTheMail);
  const int index = data->IdxByType;
  if (ReadAt(root.UserData->EPackBuyCount, index) >= data->LimitCount) return Toast(Texts::LimitReached);
  if (root.InApp->IsAwaited(int(Item::ADFree))) return Toast(Texts::InTheMail);
  // The purchase counts even when the offer has been closed meanwhile.
  root.InApp->BuyProductID(*data, [self = Ref<ADPopup>(this), index] {
    std::vector<int>& bought = Root::Instance()->UserData->EPackBuyCount;
    WriteAt(bought, index, ReadAt(bought, index) + 1, UserData::DataType::Store);
    if (self) self->Close();
  });
}

void ADPopup::Close() {
  contentUI->DeactivateAd();
}

}  // namespace kestrune
