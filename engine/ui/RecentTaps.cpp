#include "engine/ui/RecentTaps.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchHandler.h"
#include "engine/ui/TouchTarget.h"

namespace kestrune {

namespace {

// How far a hasty finger misses the place of its last tap, in interface units.
constexpr float Reach = 100;
// A hand that taps farther away has gone there.
constexpr float Elsewhere = 150;
// As many taps as the quickest thumb makes in the seconds of Insistence.
constexpr std::size_t MostTaps = 16;

bool IsNear(Vec2 a, Vec2 b, float reach) {
  return Distance(a, b) < reach * Screen::PixelsPerUnit();
}

double ShownSince(const Ref<Object>& widget) {
  const Ref<Button> button = widget ? widget->Get<Button>() : nullptr;
  return button ? button->ShownSince() : 0;
}

}  // namespace

bool RecentTaps::IsHarmless(const Ref<Object>& widget) {
  return widget && std::ranges::any_of(widget->Components(), [](const auto& component) {
           const auto* handler = dynamic_cast<const TouchHandler*>(component.get());
           return handler && handler->IsHarmless();
         });
}

bool RecentTaps::Take(const Ref<Object>& widget, Vec2 screen) {
  const double now = Time::RealNow(), hereSince = NotePlace(screen);
  if (widget && widget != wanted) wanted = widget, wantedSince = now;
  if (now - releasedAt >= Pause || (widget && now - wantedSince >= Insistence)) taps.clear();

  Tap tap{widget, screen, now};
  bool mayPress = !IsUnread(widget, screen, hereSince);
  const auto former = std::ranges::find_if(
      taps, [&](const Tap& each) { return IsNear(each.screen, screen, Reach) && HasChanged(each, widget); });
  // A harmless widget ignores only the second half of a double tap: a tap within Pause after a press, if the widget has
  // changed since the last tap. Whoever has pressed the widget itself may go on.
  if (former != taps.end() && (!IsHarmless(widget) || (now - pressedAt < Pause && HasChanged(taps.back(), widget)))) {
    mayPress = false;
    // It counts as a repetition of the former tap, but at its own place: the next one may miss that by as much again.
    tap = {former->widget, screen, former->since};
  }
  if (widget && mayPress) wanted = nullptr;
  if (now - releasedAt >= TimeToRead) places.clear();
  if (places.size() == MostTaps) places.erase(places.begin());
  places.push_back(screen);
  if (taps.size() == MostTaps) taps.erase(taps.begin());
  if (widget || !mayPress) taps.push_back(tap);
  return mayPress;
}

// Whether, since the tap, the widget has appeared or got another meaning, or the tapped one has gone from its place, so
// that the finger may now meet what lay under it.
bool RecentTaps::HasChanged(const Tap& tap, const Ref<Object>& widget) const {
  if (std::max(outdatedAt, ShownSince(widget)) >= tap.since) return true;
  return widget != tap.widget &&
         (!tap.widget || HandlerAround<TouchHandler>(TouchTarget::Find(tap.screen).Object.Get()) != tap.widget);
}

bool RecentTaps::IsUnread(const Ref<Object>& widget, Vec2 screen, double hereSince) {
  const double now = Time::RealNow();
  const bool hasRead = now - std::max(releasedAt, cameAt) >= TimeToRead;
  std::erase_if(unread, [&](const Price& price) { return hasRead || !price.widget || !price.widget->IsShownInTree(); });
  if (now - releasedAt >= pauseBeforeNew) pauseBeforeNew = 0;
  if (!widget || IsHarmless(widget)) return false;

  const bool insists = now - std::max(wantedSince, hereSince) >= Insistence;
  const auto isThere = [screen](Vec2 place) { return IsNear(place, screen, Reach); };
  if (pauseBeforeNew > 0 && ShownSince(widget) == outdatedAt && !insists && std::ranges::any_of(places, isThere))
    return true;
  const auto isAround = [&widget](const Price& price) {
    return widget->IsInside(price.widget.Get()) && price.takesRubies();
  };
  // Taps in vain help only a hand that has come after the price: one that was there before may still mean what it
  // tapped then.
  if (insists && hereSince > cameAt) std::erase_if(unread, isAround);
  return std::ranges::any_of(unread, isAround);
}

void RecentTaps::PassOn(const Ref<Object>& widget) {
  if (!taps.empty()) taps.back().widget = widget;
}

double RecentTaps::NotePlace(Vec2 screen) {
  const double now = Time::RealNow();
  // A hand has left a place when it has not touched it for TimeToRead and something else was touched since, or for
  // twice as long in any case.
  std::erase_if(hands, [&](const Hand& hand) {
    return now - hand.touchedAt >= (hand.touchedAt < releasedAt ? TimeToRead : 2 * TimeToRead);
  });
  double since = now;
  for (Hand& hand : hands)
    if (IsNear(hand.screen, screen, Elsewhere)) {
      since = std::min(since, hand.since);
      hand.touchedAt = now;
    }
  if (since == now) hands.push_back({screen, now, now});
  return since;
}

void RecentTaps::Forget(const Ref<Object>& pressed, const Ref<Object>& dragged) {
  std::erase_if(taps, [&](const Tap& tap) {
    return tap.widget && (tap.widget == pressed || tap.widget->IsInside(dragged.Get()));
  });
}

void RecentTaps::Outdate(float pause) {
  outdatedAt = Time::RealNow();
  pauseBeforeNew = pause;
}

void RecentTaps::AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies) {
  std::erase_if(unread, [&widget](const Price& price) { return price.widget == widget; });
  unread.push_back({widget, std::move(takesRubies)});
  cameAt = Time::RealNow();
}

void RecentTaps::OnRelease(bool couldPress) {
  releasedAt = Time::RealNow();
  if (couldPress) pressedAt = releasedAt;
}

}  // namespace kestrune
