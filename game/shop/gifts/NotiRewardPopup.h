#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The gift of the day or of the evening: a box that opens at a tap. The back key does not close it.
class NotiRewardPopup : public Component {
  CONTENT(NotiRewardPopup);

 public:
  FIELD(Ref<class Skeleton>, Box);
  FIELD(Ref<class Button>, GetButton);

  void Initialize(int window);

  void OnCreate() override;
  void OnShow() override;

 private:
  Routine DelayedRewardProcess();
  void Pay();

  int step = 0;
  // Without its file the box is not offered again in this run.
  bool isFileMissing = false;
};

}  // namespace kestrune
