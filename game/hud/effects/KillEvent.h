#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The banner of a daily kill milestone.
class KillEvent : public Component {
  CONTENT(KillEvent);

 public:
  static constexpr int RewardDia = 25;

  FIELD(Ref<class Label>, KillCount);
  FIELD(Ref<class Label>, Timer);
  FIELD(Ref<Object>, KillLabel);
  FIELD(Ref<Object>, Praise);
  FIELD(Ref<Object>, RewardUI);
  FIELD(Ref<class Skeleton>, Animation);
  FIELD(Ref<class Button>, RewardButton);

  // Show the object first. The milestone is paid at once, so that nothing can lose it.
  void Activate(int killCount);
  // Ends the banner and lets the rubies fly.
  void AddReward();

  void OnCreate() override;
  // When the layer of the stage is hidden, the banner ends instead of reappearing with it.
  void OnHide() override { object->Hide(); }

 private:
  Routine BannerRoutine();
};

}  // namespace kestrune
