#pragma once

#include "game/growth/training/TrainingRow.h"

namespace kestrune {

// One of the three stats that a dragon trains; the table says which, level by level.
class DragonTrainingItem : public TrainingRow {
  CONTENT(DragonTrainingItem);

 public:
  FIELD(Ref<class Image>, Icon);
  FIELD(Ref<class Label>, Title);

 private:
  void UpdateStat(int trainingLevel, int points) override;
};

}  // namespace kestrune
