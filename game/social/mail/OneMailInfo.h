#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/net/requests/MailInfo.h"

namespace kestrune {

// One mail, opened.
class OneMailInfo : public Component {
  CONTENT(OneMailInfo);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Desc);
  FIELD(Ref<class ScrollView>, RewardScroll);
  FIELD(Ref<class Template>, RewardPrefab);
  FIELD(Ref<class Button>, GetMailBtn);
  std::vector<Ref<class VerticalMailRewardItem>> Rewards;

  void Initialize(Ref<class MailPopup> mailbox, const MailData& mail);

  void OnCreate() override;

 private:
  Ref<class MailPopup> popup;
  MailData mailData;
};

}  // namespace kestrune
