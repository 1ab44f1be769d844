#include "engine/ui/RecentTaps.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/draw/Units.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchHandler.h"
#include "engine/ui/TouchTarget.h"

namespace kestrune {

namespace {

// Taps with longer pauses between them are decided one by one.
constexpr double LongestPause = 1;
// How far a hasty finger misses the place of its last tap, in interface units.
constexpr float Reach = 100;

bool IsNear(Vec2 a, Vec2 b) {
  return Distance(a, b) * ReferenceSize.x < Reach * Screen::Size().x;
}

// The numbers are in the order of their making.
bool IsAmong(const Ref<Object>& widget, const std::vector<std::uint64_t>& buttons) {
  const Ref<Button> button = widget ? widget->Get<Button>() : nullptr;
  return !button || std::ranges::binary_search(buttons, button->Serial());
}

Ref<Object> HandlerAt(Vec2 screen) {
  return HandlerAround<TouchHandler>(TouchTarget::Find(screen).Object.Get());
}

}  // namespace

bool RecentTaps::Include(const Ref<Object>& widget, Vec2 screen) {
  const double rest = Time::RealNow() - releasedAt;
  if (rest >= LongestPause) taps.clear();
  if (rest >= Pause) LookAround(rest);
  const auto isOutdated = [&](const Tap& tap) {
    if (!IsNear(tap.screen, screen)) return false;
    // While it still lies there, nothing has gone from under the fingers, and the neighbours that he has seen are free.
    const bool isSame = tap.hasHit ? tap.pressed && (widget == tap.pressed || HandlerAt(tap.screen) == tap.pressed) &&
                                         IsAmong(widget, seen)
                                   : tap.pause == 0;
    if (isSame) return rest < std::min(tap.pause, Pause);
    return rest < (IsAmong(widget, seenBefore) ? Pause : std::max(tap.pause, Pause));
  };
  if (std::ranges::any_of(taps, isOutdated)) return true;
  // Whoever has rested has seen what lies there now.
  std::erase_if(taps, [&](const Tap& tap) {
    return (widget && tap.pressed == widget) || (rest >= Pause && IsNear(tap.screen, screen));
  });
  return false;
}

void RecentTaps::LookAround(double rest) {
  seen.clear();
  World::Get().ForEach<Button>([this](const Button& button) { seen.push_back(button.Serial()); });
  // He decides anew, and no longer repeats what he has tapped before.
  for (Tap& tap : taps)
    if (rest >= tap.pause) tap = {nullptr, tap.screen};
}

void RecentTaps::Add(Ref<Object> pressed, Vec2 screen) {
  taps.push_back({pressed, screen});
}

void RecentTaps::PassOn(const Ref<Object>& widget) {
  if (!taps.empty()) taps.back().pressed = widget;
}

void RecentTaps::Forget(const Ref<Object>& pressed) {
  std::erase_if(taps, [&pressed](const Tap& tap) { return pressed && tap.pressed == pressed; });
}

void RecentTaps::Outdate(float pause) {
  for (Tap& tap : taps) tap.pause = pause;
  seenBefore = seen;
}

void RecentTaps::OnRelease() {
  releasedAt = Time::RealNow();
}

}  // namespace kestrune
