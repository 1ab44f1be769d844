#include "engine/ui/RecentTaps.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchHandler.h"
#include "engine/ui/TouchTarget.h"

namespace kestrune {

namespace {

// After that, his taps are no series any more.
constexpr double LongestPause = 1;
// How far a hasty finger misses the place of its last tap, in interface units.
constexpr float Reach = 100, SamePlace = 20;
// A hand that taps farther away has gone there.
constexpr float Elsewhere = 150;

bool IsNear(Vec2 a, Vec2 b, float reach = Reach) {
  return Distance(a, b) < reach * Screen::PixelsPerUnit();
}

}  // namespace

bool RecentTaps::IsHarmless(const Ref<Object>& widget) {
  return widget && std::ranges::any_of(widget->Components(), [](const auto& component) {
           const auto* handler = dynamic_cast<const TouchHandler*>(component.get());
           return handler && handler->IsHarmless();
         });
}

bool RecentTaps::LiesThere(const Tap& tap, const Ref<Object>& widget) {
  if (tap.isOutdated) return false;
  if (!tap.hasHit) return true;
  return tap.pressed && (widget == tap.pressed ||
                         HandlerAround<TouchHandler>(TouchTarget::Find(tap.screen).Object.Get()) == tap.pressed);
}

bool RecentTaps::Take(const Ref<Object>& widget, Vec2 screen) {
  const double now = Time::RealNow(), rest = now - releasedAt;
  // The numbers are in the order of their making.
  std::vector<std::uint64_t> shown;
  World::Get().ForEach<Button>([&shown](const Button& button) { shown.push_back(button.Serial()); });
  // What goes away and comes back is new.
  std::erase_if(seen, [&shown](std::uint64_t button) { return !std::ranges::binary_search(shown, button); });
  const Ref<Button> button = widget ? widget->Get<Button>() : nullptr;
  const bool isNew = button && !std::ranges::binary_search(seen, button->Serial());
  const bool isDouble = now - pressedAt < Pause;

  const double hereSince = NotePlace(screen, bool(widget));
  if (rest >= LongestPause) {
    taps.clear();
    refused = nullptr;
  }
  const bool hasRead = now - std::max(releasedAt, cameAt) >= TimeToRead;
  std::erase_if(unread, [&](const Unread& each) { return hasRead || !each.widget || !each.widget->IsShownInTree(); });
  const auto isAround = [&widget](const Unread& each) {
    return widget->IsInside(each.widget.Get()) && each.takesRubies();
  };
  if (widget && !IsHarmless(widget) && std::ranges::any_of(unread, isAround)) {
    if (widget != refused) refusedSince = now;
    refused = widget;
    // A hand that was there before may mean what it has tapped then.
    if (hereSince <= cameAt || now - std::max(refusedSince, hereSince) < Insistence) return false;
    std::erase_if(unread, isAround);
  }
  if (rest >= pauseBeforeNew || (widget && widget == refused && now - refusedSince >= Insistence)) {
    // He has seen what lies there now. The places still count for what may get another meaning.
    for (Tap& tap : taps) tap = {nullptr, tap.screen};
    seen = std::move(shown);
    pauseBeforeNew = Pause;
  } else if ((rest < Pause || isNew) && (isDouble || !IsHarmless(widget))) {
    if (isDouble && widget && widget == pressedOnce) return false;
    const auto former = std::ranges::find_if(taps, [&](const Tap& tap) {
      return IsNear(tap.screen, screen) && ((isNew && tap.hasHit) || !LiesThere(tap, widget));
    });
    if (former != taps.end()) {
      if (widget != refused) refusedSince = now;
      refused = widget;
      // It repeats that one at its own place, from which the next may miss as far again.
      Tap repeated = *former;
      repeated.screen = screen;
      taps.push_back(repeated);
      return false;
    }
  }
  pressedOnce = nullptr;
  // One that has missed it is no change of mind.
  if (widget) refused = nullptr;
  std::erase_if(taps, [&](const Tap& tap) {
    return (!tap.hasHit || tap.pressed == widget) && IsNear(tap.screen, screen, SamePlace);
  });
  taps.push_back({widget, screen});
  // Whoever has pressed it has seen it.
  if (isNew) seen.insert(std::ranges::lower_bound(seen, button->Serial()), button->Serial());
  return true;
}

void RecentTaps::PassOn(const Ref<Object>& widget) {
  if (!taps.empty()) taps.back().pressed = widget;
}

double RecentTaps::NotePlace(Vec2 screen, bool isSure) {
  const double now = Time::RealNow();
  // Touches of empty space elsewhere may be the other hand's, which feels for the screen's edge: then it takes longer.
  std::erase_if(stays, [now](const Stay& stay) {
    return now - stay.touchedAt >= (stay.mayHaveLeft ? TimeToRead : 2 * TimeToRead);
  });
  double since = now;
  for (Stay& stay : stays)
    if (IsNear(stay.screen, screen, Elsewhere)) {
      since = std::min(since, stay.since);
      stay.touchedAt = now;
      stay.mayHaveLeft = false;
    } else {
      stay.mayHaveLeft |= isSure;
    }
  if (since == now) stays.push_back({screen, now, now});
  return since;
}

void RecentTaps::Forget(const Ref<Object>& pressed, const Ref<Object>& dragged, Vec2 screen) {
  NotePlace(screen, true);
  std::erase_if(taps, [&](const Tap& tap) {
    return tap.pressed && (tap.pressed == pressed || tap.pressed->IsInside(dragged.Get()));
  });
}

void RecentTaps::Outdate(float pause) {
  for (Tap& tap : taps) tap.isOutdated = true;
  pauseBeforeNew = pause;
}

void RecentTaps::AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies) {
  std::erase_if(unread, [&widget](const Unread& each) { return each.widget == widget; });
  unread.push_back({widget, std::move(takesRubies)});
  cameAt = Time::RealNow();
}

void RecentTaps::EndDoubleTap(const Ref<Object>& pressed) {
  pressedOnce = pressed;
}

void RecentTaps::OnRelease(bool couldPress) {
  releasedAt = Time::RealNow();
  if (couldPress) pressedAt = releasedAt;
}

}  // namespace kestrune
