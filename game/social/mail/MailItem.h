#pragma once

#include <vector>

#include "engine/ui/ListView.h"
#include "game/net/requests/MailInfo.h"

namespace kestrune {

// A row of the mailbox, with the first of its rewards.
class MailItem : public ListViewItem {
  CONTENT(MailItem);

 public:
  FIELD(Ref<class Image>, BG);
  FIELD(std::vector<Ref<class MailRewardItem>>, Rewards);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, ExpireTime);
  FIELD(Ref<class Button>, GetMailBtn);

  void Initialize(Ref<class MailPopup> mailbox, const MailData& mail);

  void OnCreate() override;

 private:
  Ref<class MailPopup> popup;
  MailData mailData;
};

class MailItemView : public ListView {
  CONTENT(MailItemView);

 public:
  void InitItemView(Ref<class MailPopup> mailbox, std::vector<MailData> mails);
  void UpdateElement(ListViewItem& item) override;

 private:
  Ref<class MailPopup> mailPopup;
  std::vector<MailData> mailDatas;
};

}  // namespace kestrune
