#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// One reward of a mail.
class MailRewardItem : public Component {
  CONTENT(MailRewardItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Count);

  // A dragon has no count; an unknown key leaves the slot empty.
  virtual void SetReward(int key, int count);
};

// The same with its name below. Here a costume has no count either.
class VerticalMailRewardItem : public MailRewardItem {
  CONTENT(VerticalMailRewardItem);

 public:
  FIELD(Ref<class Label>, Name);

  void SetReward(int key, int count) override;
};

}  // namespace kestrune
