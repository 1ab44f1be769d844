#include "game/social/mail/OneMailInfo.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/net/requests/MailInfo.h"
#include "game/social/mail/MailClaim.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/MailRewardItem.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(OneMailInfo);

void OneMailInfo::OnCreate() {
  GetMailBtn->OnClick.Add(this, [this] { popup->Claim({mailData}); });
}

void OneMailInfo::Initialize(Ref<MailPopup> mailbox, const MailData& mail) {
  popup = mailbox;
  mailData = mail;
  Title->SetText(mail.Title);
  Desc->SetText(mail.Desc);
  const std::vector<MailReward> rewards = RewardsOf(mail);
  Rewards = ShowEntries<VerticalMailRewardItem>(*RewardScroll->Content->object, *RewardPrefab, rewards.size());
  for (std::size_t i = 0; i < rewards.size(); ++i) Rewards[i]->SetReward(rewards[i].key, rewards[i].count);
  RewardScroll->SetVerticalPosition(1);
}

}  // namespace kestrune
