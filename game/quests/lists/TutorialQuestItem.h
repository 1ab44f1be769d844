#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Something that opens on the way, and the gift for reaching it.
class TutorialQuestItem : public Component {
  CONTENT(TutorialQuestItem);

 public:
  FIELD(Ref<class Image>, QuestIcon);
  FIELD(Ref<class Image>, RewardIcon);
  FIELD(Ref<class Label>, RewardCount);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Condition);
  FIELD(Ref<class Button>, rewardButton);
  FIELD(Ref<Object>, RewardDot);
  FIELD(Ref<Object>, HasGetReward);
  FIELD(Ref<Object>, Locked);

  // By the tutorial's step or, for the late rows, by the player's level.
  static bool IsReached(const struct TutorialQuestData& row);

  void Initialize(Ref<class TutorialQuestPopup> owner, const TutorialQuestData& row);
  void CheckGetReward();
  bool CanGetReward() const;

  void OnCreate() override;

 private:
  bool IsClaimed() const;
  void OnTap();

  Ref<class TutorialQuestPopup> popup;
  const TutorialQuestData* data = nullptr;
};

}  // namespace kestrune
