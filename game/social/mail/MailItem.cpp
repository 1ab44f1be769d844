#include "game/social/mail/MailItem.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/net/requests/MailInfo.h"
#include "game/rules/TimeManager.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/MailRewardItem.h"

namespace kestrune {

REGISTER(MailItem);
REGISTER(MailItemView);

namespace {

constexpr int PermanentText = 95002;
constexpr std::int64_t Hour = 3600, Day = 24 * Hour, Lifetime = 14 * Day;

std::string TimeLeft(const MailData& mail) {
  const std::int64_t now = Root::Instance()->TimeManager->NowTime;
  const std::int64_t left = std::clamp(mail.PostDate, now - Lifetime, now + Lifetime) - now + Lifetime;
  return FormatText("{0}d {1}h", left / Day, left / Hour % 24);
}

}  // namespace

void MailItem::OnCreate() {
  GetMailBtn->OnClick.Add(this, [this] { popup->ActivateOneMailInfo(mailData); });
}

void MailItem::Initialize(Ref<MailPopup> mailbox, const MailData& mail) {
  popup = mailbox;
  mailData = mail;
  BG->Color = mail.PurchaseID == 0 ? Color{1, 1, 1, 1} : Color{1, 0, 0, 1};
  for (const Ref<MailRewardItem>& slot : Rewards) slot->object->Hide();
  if (const std::vector<MailReward> rewards = RewardsOf(mail); !rewards.empty()) {
    Rewards.at(0)->object->Show();
    Rewards.at(0)->SetReward(rewards[0].key, rewards[0].count);
  }
  Title->SetText(mail.Title);
  ExpireTime->SetText(mail.IsPermanent ? Localized(PermanentText) : TimeLeft(mail));
}

void MailItemView::InitItemView(Ref<MailPopup> mailbox, std::vector<MailData> mails) {
  mailPopup = mailbox;
  mailDatas = std::move(mails);
  SetElementCount(int(mailDatas.size()));
  ScrollToFirst();
  UpdateElements();
}

void MailItemView::UpdateElement(ListViewItem& item) {
  item.object->Get<MailItem>()->Initialize(mailPopup, mailDatas.at(item.Index));
}

}  // namespace kestrune
