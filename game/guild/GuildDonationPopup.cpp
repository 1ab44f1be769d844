/*
 * Lets the player give to the guild up to a daily limit, the first time for free. The free button
 * leads straight to RequestUpdateGuildExp, the paid one through a confirmation in AskToDonate. The
 * request is recorded as an open deed before it leaves, and is paid for only when the server has
 * accepted it. Refresh redraws the window from the saved count, at the start, after each gift and
 * at a change of day.
 */
#include "game/guild/GuildDonationPopup.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/GuildHeader.h"
#include "game/guild/Membership.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(GuildDonationPopup);

namespace {

using GuildDeeds::DonationsADay;

constexpr int LeftTodayText = 102020, NoneLeftText = 102021, DonateText = 102022;

UserData& User() {
  return *Root::Instance()->UserData;
}

}  // namespace

bool GuildDonationPopup::LooksAffordable() {
  constexpr int Rubies = 25;
  return User().GuildDonate < DonationsADay && User().Dia >= Rubies;
}

void GuildDonationPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  Refresh();
  BindUIEventListener();
}

void GuildDonationPopup::BindButtons() {
  FreeDonationBtn->OnClick.Add(this, [this] {
    // This path asks for no confirmation, and from the second gift on CurrentPrice is no longer 0,
    // so a late press must not get through.
    if (User().GuildDonate < 1) RequestUpdateGuildExp();
  });
  DonationBtn->OnClick.Add(this, &GuildDonationPopup::AskToDonate);
  Root::Instance()->TimeManager->OnChangeDay.Add(this, &GuildDonationPopup::Refresh);
}

void GuildDonationPopup::Refresh() {
  const int donated = User().GuildDonate;
  FreeDonationBtn->object->SetShown(donated < 1);
  DonationBtn->object->SetShown(donated >= 1);
  SetButtonSprite(*DonationBtn, LooksAffordable() ? BlueButton : GrayButton);
  Price->SetText(std::to_string(Root::Instance()->RemoteData->GuildDonateDia));
  // With a limit of 5, 2 gifts leave 3, and a saved count of 7 still shows 0 instead of -2.
  DonateCount->SetText(Localized(LeftTodayText, DonationsADay - std::clamp(donated, 0, DonationsADay)));
  Header->Show(Membership::Guild());
}

int GuildDonationPopup::CurrentPrice() {
  return User().GuildDonate < 1 ? 0 : Root::Instance()->RemoteData->GuildDonateDia;
}

void GuildDonationPopup::AskToDonate() {
  const int price = CurrentPrice();
  if (User().GuildDonate >= DonationsADay) return Toast(NoneLeftText);
  if (User().Dia < price) return ShowItemInfo(Item::Dia);
  Confirm(Localized(DonateText), {this, [this] { RequestUpdateGuildExp(); }});
}

void GuildDonationPopup::RequestUpdateGuildExp() {
  // The player may have been expelled from the guild while the window was open.
  if (!Membership::Require()) return Close();
  // Must come before the request, since GuildDeeds::Resume can settle a lost answer only from this
  // record. It also fixes the price, so a remote price that changes meanwhile doesn't alter what
  // is paid.
  GuildDeeds::BeginDonation(CurrentPrice());
  const auto take = [this](bool ok, int exp) {
    if (!ok) {
      OpenDeed::Donation.Forget();
      return Toast(Texts::TryAgain);
    }
    Membership::Guild().SetExp(exp);
    ShowRewards(GuildDeeds::PayDonation());
    // Must follow PayDonation, which raises the saved count that the buttons and the number left
    // are drawn from.
    Refresh();
    Root::Instance()->HUD->SetGuildProfile(&Membership::Guild());
    Membership::RefreshNotices();
  };
  Root::Instance()->HttpRequest->UpdateGuildExp(Membership::Guild().id, GuildDeeds::ExpPerDonation, take);
}

void GuildDonationPopup::Close() {
  contentUI->DeactivateGuildDonatePopup();
}

}  // namespace kestrune
