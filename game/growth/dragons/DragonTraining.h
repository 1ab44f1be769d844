#pragma once

#include "game/growth/training/TrainingPanel.h"

namespace kestrune {

// Trains the dragon in use for pies. Each dragon has its own level, points and wait.
class DragonTraining : public TrainingPanel {
  CONTENT(DragonTraining);

 public:
  // The dragon that practises on a scarecrow during the wait.
  FIELD(Ref<class Skeleton>, DragonTrainingAnim);
  FIELD(Ref<class Skeleton>, DragonAttackAnim);
  FIELD(Ref<class Skeleton>, ScareCrowAnim);

  DragonTraining();

  void Initialize(Ref<class DragonAbilityFrame> owner);
  Row RowOf(int level) const override;
  // Flashes over the stats after a change of dragon.
  void ActivateStatChangeFx();

 private:
  State Saved() const override;
  int LevelCount() const override;
  void OnRaised(int gainedPoints, std::int64_t powerBefore, std::int64_t powerAfter) override;
  void OnLevelUp() override;
  void UpdateDragonTrainingAnim();

  Ref<DragonAbilityFrame> frame;
};

}  // namespace kestrune
