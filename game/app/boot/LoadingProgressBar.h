#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// The bar of the boot scene: it climbs towards a target, with a text, running dots and the percent.
class LoadingProgressBar : public Component {
  CONTENT(LoadingProgressBar);

 public:
  static constexpr float DOT_INTERVAL = 0.15f;

  FIELD(Ref<class Image>, LoadingGauge);
  FIELD(Ref<class Label>, LoadingPercent);
  // Percent a second, but at least one percent a frame.
  FIELD(float, speed, 40);
  int percent = 0;

  // In the device's language, without any table.
  static std::string_view GetDefaultLoadingMsg();

  // The text is the localised one or, for a key below 1, the fallback; an empty fallback keeps the last. A target below
  // what is shown leaves the bar standing.
  void SetTarget(int destPercent, int localizeKey, std::string_view fallback = {}, bool setDefaultMsg = false);
  // Jumps to the percent, and leaves the target and the text's key as they are.
  void Set(int _persent, std::string_view text);
  void ResetBar(int start);
  void ApplyUI();
  // Runs as long as the scene, since a download takes the bar to 100 and back.
  Routine StartLoadingBarRoutine();

  void OnCreate() override;

 private:
  int targetPercent = 0, currentLocalizeKey = 0, dotCount = 0;
  std::string fallbackText = "Summoning the world";
};

}  // namespace kestrune
