#pragma once

#include "engine/scene/Component.h"
#include "game/quests/lists/QuestEntry.h"

namespace kestrune {

// A quest in a list: its goal, progress and reward, and the button that claims it.
class QuestRow : public Component {
  CONTENT(QuestRow);

 public:
  FIELD(Ref<Object>, RewardIconBg);
  FIELD(Ref<class Image>, RewardIcon);
  FIELD(Ref<class Label>, RewardCount);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Image>, ProgressGauge);
  FIELD(Ref<class Label>, ProgressText);
  OPTIONAL_FIELD(Ref<class Label>, ClearPointText);
  FIELD(Ref<class Button>, rewardButton);
  FIELD(Ref<Object>, RewardDot);
  FIELD(Ref<Object>, HasGetReward);
  OPTIONAL_FIELD(Ref<Object>, Locked);

  void Initialize(const QuestEntry& quest);
  void SetProgress(const QuestEntry& quest);
  int ID() const { return id; }

 private:
  int id = 0;
};

}  // namespace kestrune
