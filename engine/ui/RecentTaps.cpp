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
constexpr float Reach = 100, SamePlace = 20;

bool IsNear(Vec2 a, Vec2 b, float reach = Reach) {
  return Distance(a, b) * ReferenceSize.x < reach * Screen::Size().x;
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
  std::vector<std::uint64_t> shown;
  World::Get().ForEach<Button>([&shown](const Button& button) { shown.push_back(button.Serial()); });
  if (rest >= Pause)
    LookAround(rest, std::move(shown));
  else
    // What goes away and comes back is new.
    std::erase_if(seen, [&shown](std::uint64_t button) { return !std::ranges::binary_search(shown, button); });
  const auto isOutdated = [&](const Tap& tap) {
    if (!IsNear(tap.screen, screen)) return false;
    // While it still lies there, nothing has gone from under the fingers, and the neighbours that he has seen are free.
    const bool isSame = tap.hasHit ? tap.pressed && (widget == tap.pressed || HandlerAt(tap.screen) == tap.pressed) &&
                                         IsAmong(widget, seen)
                                   : tap.pause == 0;
    if (isSame) return rest < std::min(tap.pause, Pause);
    return rest < (IsAmong(widget, seenBefore) ? Pause : std::max(tap.pause, Pause));
  };
  if (const auto former = std::ranges::find_if(taps, isOutdated); former != taps.end()) {
    // It repeats that one at its own place, from which the next may miss as far again.
    Tap repeated = *former;
    repeated.screen = screen;
    std::erase_if(
        taps, [&](const Tap& tap) { return tap.pressed == repeated.pressed && IsNear(tap.screen, screen, SamePlace); });
    taps.push_back(repeated);
    return true;
  }
  // Whoever has rested has seen what lies there now.
  std::erase_if(taps, [&](const Tap& tap) {
    return (widget && tap.pressed == widget && IsNear(tap.screen, screen, SamePlace)) ||
           (rest >= Pause && IsNear(tap.screen, screen));
  });
  return false;
}

void RecentTaps::LookAround(double rest, std::vector<std::uint64_t> shown) {
  seen = std::move(shown);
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
