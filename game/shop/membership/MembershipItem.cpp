/*
 * Fills the card of one membership and passes a tap on to the window that owns the list. Ownership
 * and the reward dot are asked of Membership each time, so calling Initialize or CheckDot again is
 * enough to refresh the card.
 */
#include "game/shop/membership/MembershipItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/shop/membership/Membership.h"
#include "game/shop/membership/MembershipPopup.h"

namespace kestrune {

REGISTER(MembershipItem);

void MembershipItem::OnCreate() {
  Button->OnClick.Add(this, [this] {
    if (data) popup->ActivateMembershipInfo(membershipIdx, *data);
  });
}

void MembershipItem::Initialize(Ref<MembershipPopup> window, int index) {
  popup = window;
  membershipIdx = index;
  // Stays null when the table has no such product; the tap then does nothing.
  data = Root::Instance()->GameData->GetTableDataByID<IAPData>(IAP_ID);
  if (data) Valuation->SetText(Localized(Texts::Value, data->Valuation));
  Bought->SetShown(IsApplying());
  ApplyingText->SetText(Membership(index).StatusText());
  CheckDot();
}

bool MembershipItem::IsApplying() const {
  return Membership(membershipIdx).IsOwned();
}

void MembershipItem::CheckDot() {
  GetRewardDot->SetShown(Membership(membershipIdx).HasDailyReward());
}

}  // namespace kestrune
