#pragma once

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/data/records/QuestData.h"

namespace kestrune {

// The main quest: a bar on the main screen. A tap claims its reward, or leads to where its goal can be worked on.
class Quest : public Component {
  CONTENT(Quest);

 public:
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Label>, Progress);
  FIELD(Ref<class Image>, ProgressionGauge);
  FIELD(Ref<class Image>, Reward);
  FIELD(Ref<class Label>, RewardCount);
  // Both are shown while the quest is complete.
  FIELD(Ref<Object>, GaugeAnim);
  FIELD(Ref<Object>, QuestNotice);
  FIELD(Ref<class Button>, Button);
  // Tells that a tap leads somewhere.
  FIELD(Ref<Object>, DirectUI);
  FIELD(Ref<class WidgetGroup>, CanvasGroup);
  FIELD(Ref<class Skeleton>, Anim);

  // At the start: the quest and its progress as they were saved.
  void ShowSavedQuest();
  // Counts towards the current quest when it is of that kind and not yet complete.
  void AddProgress(QuestType questType, int progress);

  // Makes the next row that qualifies current; after the last one the line starts over.
  void SetNextQuest();
  static bool CanSetQuest(const QuestData& questData);
  void InitQuest(int QuestID);
  void UpdateQuest(const QuestData& questData, int progress, int dest);
  void UpdateReward(const QuestData& questData);
  void SetTitle(const QuestData& questData);
  // Grants the reward and moves on to the next quest in one step; that quest appears when the reward window closes.
  void AddReward(const QuestData& questData);

  void OnCreate() override;

 private:
  void MakeCurrent(const QuestData& questData);
  void Appear();
  // What can't be done before hours have passed, or the day is over, counts as done.
  void CountWhatMustWait();
  void OnTap();
  void Shake();

  const QuestData* currQuestData = nullptr;
  Vec2 originPos;
  Tween shake, fade;
};

}  // namespace kestrune
