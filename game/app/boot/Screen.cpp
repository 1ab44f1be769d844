#include "game/app/boot/Screen.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/scene/SceneLoad.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/boot/LoadingProgressBar.h"
#include "game/app/services/AnalyticsManager.h"

namespace kestrune::ScreenCene {

REGISTER(Screen);

namespace {

// The progress of a scene that has been read and waits until it may take over.
constexpr float ReadProgress = 0.9f;

}  // namespace

Routine Screen::LoadSplash() {
  AnalyticsManager::Instance()->TrackEvent("splash_screen_display");
  SceneLoad loadOp = SceneLoad::Begin("Splash");
  const double start = Time::Now();
  float targetFill = 0, currentFill = 0;
  while (!loadOp.IsDone()) {
    const float progress = std::min(loadOp.Progress() / ReadProgress, 1.0f);
    targetFill = std::max(targetFill, progress);
    currentFill = std::min(currentFill + fillSpeed * Time::Delta(), targetFill);
    ShowProgress(currentFill);
    if (progress >= 1 && Time::Now() - start >= minDisplayTime) loadOp.AllowActivation();
    co_await NextFrame{};
  }
}

void Screen::ShowProgress(float fill) {
  dotTimer += Time::Delta();
  if (dotTimer >= LoadingProgressBar::DOT_INTERVAL) {
    dotTimer = 0;
    dotCount = (dotCount + 1) % 4;
  }
  LoadingGauge->Fill = fill / 10;
  LoadingPercent->SetText(fmt::format("{}.{}   {}%", LoadingProgressBar::GetDefaultLoadingMsg(),
                                      std::string(dotCount, '.'), std::lrint(fill * 10)));
}

}  // namespace kestrune::ScreenCene
