#include "game/social/mail/MailPopup.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/hud/Notices.h"
#include "game/net/HttpRequest.h"
#include "game/net/RequestId.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/OpenClaim.h"
#include "game/net/requests/OpenDeed.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailItem.h"
#include "game/social/mail/OneMailInfo.h"
#include "game/state/SaveManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(MailPopup);

namespace {

constexpr int NoMailText = 71001, PurchasesText = 100950;
// A claim that the server refuses every time must not block the mailbox.
constexpr int MostRefusals = 5;

}  // namespace

void MailPopup::Initialize() {
  BindUIEventListener();
  UpdateMailItems();
  if (auto claim = OpenClaim::Load(); claim && claimUnderWay.expired())
    claim->Refusals < MostRefusals ? Send(std::move(*claim)) : OpenClaim::Forget();
  InitMailItems();
}

void MailPopup::BindButtons() {
  GetAllMailBtn->OnClick.Add(this, &MailPopup::GetAllMailReward);
}

void MailPopup::InitMailItems() {
  const auto show = [self = Ref<MailPopup>(this)] {
    CheckNotices({Notice::Mail});
    if (IsOpen(self)) self->UpdateMailItems();
  };
  Root::Instance()->HttpRequest->RefreshMail(show, true);
}

void MailPopup::UpdateMailItems() {
  const std::vector<MailData>& mails = Root::Instance()->Mail->MailDatas;
  OneMailInfo->object->Hide();
  MailList->Show();
  Scroll->StopMovement();
  MailItemView->InitItemView(this, mails);
  NoPost->SetShown(mails.empty());
}

void MailPopup::ActivateOneMailInfo(const MailData& mail) {
  MailList->Hide();
  OneMailInfo->object->Show();
  OneMailInfo->Initialize(this, mail);
}

void MailPopup::GetAllMailReward() {
  std::vector<MailData> mails = Root::Instance()->Mail->MailDatas;
  if (mails.empty()) return Toast(NoMailText);
  if (std::erase_if(mails, [](const MailData& mail) { return mail.PurchaseID != 0; }) > 0) Toast(PurchasesText);
  Claim(std::move(mails));
}

void MailPopup::Claim(std::vector<MailData> mails) {
  if (mails.empty()) return;
  const auto other = claimUnderWay.lock();
  if (!other) return Send({MakeRequestId(), std::move(mails)});
  // A second press for the same mail needs no message.
  if (!std::ranges::count(other->Mails, mails.front().ID, &MailData::ID)) Toast(Texts::OneMoment);
}

void MailPopup::Send(OpenClaim claim) {
  claim.Save();
  std::vector<int> ids;
  for (const MailData& mail : claim.Mails) ids.push_back(mail.ID);
  // The answer pays from this copy: a refresh that overtakes it no longer lists the mails.
  const auto sent = std::make_shared<const OpenClaim>(std::move(claim));
  claimUnderWay = sent;
  const auto pay = [self = Ref<MailPopup>(this), sent](const Json& assets, const std::vector<int>& successIds) {
    Log::Info("Success Asset Update: {}", assets.Write());
    ShowRewards(GrantMails(sent->Mails, successIds));
    SaveSettled(sent->RequestId, [sent] { OpenClaim::Forget(); });
    CheckNotices({Notice::Mail});
    if (IsOpen(self)) self->InitMailItems();
  };
  Root::Instance()->HttpRequest->AcquireMailRewards(pay, std::move(ids));
}

void MailPopup::Close() {
  if (OneMailInfo->object->IsShown()) return UpdateMailItems();
  Root::Instance()->HUD->DeactivateMailPopup();
  OnCloseAction.Run();
}

}  // namespace kestrune
