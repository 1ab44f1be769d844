#include "game/app/boot/LoadingProgressBar.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/boot/Splash.h"
#include "game/app/device/Language.h"
#include "game/data/GameData.h"

namespace kestrune {

REGISTER(LoadingProgressBar);

std::string_view LoadingProgressBar::GetDefaultLoadingMsg() {
  return Language::Of(Language::OfDevice()).loadingText;
}

void LoadingProgressBar::OnCreate() {
  fallbackText = GetDefaultLoadingMsg();
  LoadingPercent->SetText(fallbackText);
}

void LoadingProgressBar::SetTarget(int destPercent, int localizeKey, std::string_view fallback, bool setDefaultMsg) {
  targetPercent = std::clamp(destPercent, 0, 100);
  currentLocalizeKey = localizeKey;
  if (!fallback.empty()) fallbackText = fallback;
  if (setDefaultMsg) fallbackText = GetDefaultLoadingMsg();
}

void LoadingProgressBar::Set(int _persent, std::string_view text) {
  fallbackText = text;
  percent = _persent;
}

void LoadingProgressBar::ResetBar(int start) {
  percent = targetPercent = start;
  currentLocalizeKey = dotCount = 0;
  ApplyUI();
}

void LoadingProgressBar::ApplyUI() {
  const std::string_view text =
      currentLocalizeKey >= 1 ? Root::Instance()->GameData->LocalizedText(currentLocalizeKey) : fallbackText;
  LoadingPercent->SetText(fmt::format("{}{}    {}%", text, std::string(dotCount, '.'), percent));
  LoadingGauge->Fill = float(percent) / 100;
}

Routine LoadingProgressBar::StartLoadingBarRoutine() {
  dotCount = 0;
  for (float dotTimer = 0;; co_await NextFrame{}) {
    if (Splash::IsAsking()) continue;
    dotTimer += Time::RealDelta();
    if (dotTimer >= DOT_INTERVAL) {
      dotTimer -= DOT_INTERVAL;
      dotCount = (dotCount + 1) % 5;
    }
    if (percent < targetPercent)
      percent = std::min(int(std::ceil(float(percent) + speed * Time::Delta())), targetPercent);
    ApplyUI();
  }
}

}  // namespace kestrune
