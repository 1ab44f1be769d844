#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct MailData;

// The mailbox: the list, or one mail.
class MailPopup : public ContentWindow {
  CONTENT(MailPopup);

 public:
  FIELD(Ref<Object>, MailList);
  FIELD(Ref<class MailItemView>, MailItemView);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Button>, GetAllMailBtn);
  FIELD(Ref<Object>, NoPost);
  FIELD(Ref<class OneMailInfo>, OneMailInfo);
  Action OnCloseAction;

  void Initialize();
  // Asks the server for the mails, then shows them.
  void InitMailItems();
  void UpdateMailItems();
  void ActivateOneMailInfo(const MailData& mail);
  // Leaves out purchases, which are claimed one by one.
  void GetAllMailReward();
  // Does nothing while another claim waits for its answer.
  void Claim(std::vector<MailData> mails);

 private:
  void BindButtons() override;
  void Close() override;

  bool isClaiming = false;
};

}  // namespace kestrune
