#pragma once

#include "game/growth/training/TrainingPanel.h"

namespace kestrune {

class HeroPopup;

// Raises the hero's attack, hit points and defence for training coins.
class HeroTraining : public TrainingPanel {
  CONTENT(HeroTraining);

 public:
  // The hero who practises during the wait.
  FIELD(Ref<class Skeleton>, CharacterAnim);

  HeroTraining();

  void Initialize(Ref<class CharacterFrame> owner);
  Row RowOf(int level) const override;

 private:
  State Saved() const override;
  int LevelCount() const override;
  void OnRaised(int gainedPoints, std::int64_t powerBefore, std::int64_t powerAfter) override;
  void OnLevelUp() override;
  void LoadAttachment();

  Ref<CharacterFrame> frame;
};

}  // namespace kestrune
