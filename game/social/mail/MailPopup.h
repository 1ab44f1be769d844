#pragma once

#include <memory>
#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct MailData;
struct OpenClaim;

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

  // Also repeats a claim that an earlier run has left without an answer.
  void Initialize();
  // Asks the server for the mails, then shows them.
  void InitMailItems();
  void UpdateMailItems();
  void ActivateOneMailInfo(const MailData& mail);
  // Leaves out purchases, which are claimed one by one.
  void GetAllMailReward();
  // Refused while another claim is under way.
  void Claim(std::vector<MailData> mails);

 private:
  void BindButtons() override;
  void Close() override;
  void Send(OpenClaim claim);

  // Lives until the rewards of the claim are saved, because the device remembers only one claim.
  std::weak_ptr<const OpenClaim> claimUnderWay;
};

}  // namespace kestrune
