#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace kestrune {

class TrainingPanel;

// One of the three stats of a training panel, with the button that raises it.
class TrainingRow : public Component {
  CONTENT(TrainingRow);

 public:
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, Stat);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Button>, LevelUpBtn);
  // Where the flying icon starts.
  FIELD(Ref<Object>, GooidsIcon);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<Object>, Dot);
  FIELD(Ref<class Skeleton>, Effect);

  // Shows the stat as it stands.
  void Initialize(int idx, TrainingPanel& training);
  // Shows it as it stood at the end of an earlier training level.
  void SetPrevLevelStat(int prevLevel);
  void CheckDot(int balance);

 protected:
  // Writes what so many points give at a training level.
  virtual void UpdateStat(int trainingLevel, int points);

  Ref<TrainingPanel> training;
  int idx = 0;

 private:
  void ShowPoints(int trainingLevel, int points);
};

}  // namespace kestrune
