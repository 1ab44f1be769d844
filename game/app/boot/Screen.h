#pragma once

#include "engine/scene/Component.h"

namespace kestrune {
class Image;
class Label;
}  // namespace kestrune

namespace kestrune::ScreenCene {

// The first picture: it fills the first tenth of the loading bar while the "Splash" scene is read.
class Screen : public Component {
  CONTENT(Screen);

 public:
  FIELD(Ref<Image>, LoadingGauge);
  FIELD(Ref<Label>, LoadingPercent);
  // The share of the bar's first tenth that fills in a second.
  FIELD(float, fillSpeed, 1.5f);
  FIELD(float, minDisplayTime, 0.8f);

  void OnCreate() override { ShowProgress(0); }
  void OnStart() override { StartRoutine(LoadSplash()); }

 private:
  Routine LoadSplash();
  void ShowProgress(float fill);

  int dotCount = 0;
  float dotTimer = 0;
};

}  // namespace kestrune::ScreenCene
