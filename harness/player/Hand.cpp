/*
 * Turns the wishes of an errand into touch and key events and waits for the game to answer. Tap,
 * Hold and Choose first pass through Reach, which brings the widget under the finger; Use adds a
 * tap's result, and Claim adds the reward window to Use. Waiting is measured in real time, and a
 * step that runs out of it throws a runtime_error, or Interrupted if the stage has changed
 * meanwhile. That difference rests on the stored battle, which Begin sets and a successful Reach
 * renews, so Begin has to run before an errand's first step.
 */
#include "harness/player/Hand.h"

#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/RecentTaps.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchTarget.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/town/Village.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardWindow.h"
#include "harness/ClickWatch.h"
#include "harness/player/Screen.h"

namespace kestrune {

using namespace autoplay;

namespace {

using Kind = InputEvent::Kind;

// The pause after a touch: the game ignores a hasty tap on a button that is new at its place.
constexpr float SecondsPerTouch = RecentTaps::Pause + 0.1f, SecondsPerLook = 0.15f;
constexpr float Rest = 1;
// A change of stage locks the screen for a moment, and may swallow a touch.
constexpr int MostTries = 3;
// A finger of its own lets the stick stay down while buttons are tapped.
constexpr int StickFinger = 1;

// Drags the widget's list a part of the way that brings the widget to its middle.
Routine ScrollTowards(Ref<Object> widget) {
  constexpr int Steps = 8;
  const Ref<ScrollView> list = widget->GetInParents<ScrollView>();
  if (!list) co_return;
  const Rectangle view = list->object->GetRect()->WorldArea();
  const Vec2 position = widget->GetRect()->WorldArea().Center(), way = view.Center() - position;
  const Vec2 most = view.Size() * 0.4f;
  if (std::abs(way.x) < most.x && std::abs(way.y) < most.y) co_return;
  // The drag runs from one side of the view's middle to the other, so half the way is needed on
  // each side. In a view 10 high, a widget 6 from the middle gives a half of 3 and a drag of 6;
  // one 20 away is cut to a half of 4 and a drag of 8, and the next call goes on from there.
  const Vec2 half{list->Horizontal ? std::clamp(way.x / 2, -most.x, most.x) : 0,
                  list->Vertical ? std::clamp(way.y / 2, -most.y, most.y) : 0};
  const Vec2 from = Camera::OfInterface()->WorldToScreen(view.Center() - half);
  const Vec2 to = Camera::OfInterface()->WorldToScreen(view.Center() + half);
  // A short drag would be a tap, and so would one on whatever covers the list.
  const Ref<Object> touched = TouchTarget::Find(from).Object;
  if ((to - from).Length() < 40 || !touched || touched->GetInParents<ScrollView>() != list) co_return;
  Input::Add({.kind = Kind::TouchDown, .position = from});
  // The finger rests at the end, so that the list is not thrown.
  for (int step = 1; step <= 2 * Steps; ++step) {
    co_await NextFrame{};
    // Step 4 is half way and step 8 is the end; steps 9 to 16 repeat the end point, which is the
    // rest before the finger lifts.
    Input::Add({.kind = Kind::TouchMove, .position = from + (to - from) * std::min(float(step) / Steps, 1.0f)});
  }
  Input::Add({.kind = Kind::TouchUp, .position = to});
}

// Rests after a tap that pressed nothing: it may have come too soon.
Routine TouchButton(Ref<Button> button, bool& hasClicked) {
  // The watch has to exist before the touch, or the click would go unnoticed. The caller must have
  // found a TouchPoint just before, since it is read here without a test.
  const ClickWatch watch(*button);
  co_await Hand::Touch(*TouchPoint(*button->object));
  hasClicked = *watch.HasClicked;
  if (!hasClicked) co_await RealSeconds{Rest};
}

// Waits a moment even when there is nothing to touch, so the loops in Reach, Use and Wait let the
// game run on between two looks.
Routine TouchIfFree(Ref<Button> button) {
  bool hasClicked = false;
  if (button && TouchPoint(*button->object))
    co_await TouchButton(button, hasClicked);
  else
    co_await RealSeconds{SecondsPerLook};
}

}  // namespace

Routine Hand::Touch(Vec2 screen) {
  Input::Add({.kind = Kind::TouchDown, .position = screen});
  // Down and up fall into different frames, so the game sees a press and then a release.
  co_await NextFrame{};
  Input::Add({.kind = Kind::TouchUp, .position = screen});
  co_await RealSeconds{SecondsPerTouch};
}

Routine Hand::PressBackKey() {
  Input::Add({.kind = Kind::KeyDown, .key = Key::Back});
  co_await NextFrame{};
  Input::Add({.kind = Kind::KeyUp, .key = Key::Back});
  co_await RealSeconds{SecondsPerTouch};
}

void Hand::Begin() {
  battle = StageManager::Instance();
}

// The loops of Reach, Use and Wait pass through here, so a tutorial that starts while they wait
// ends the errand as an interruption.
Routine Hand::TapAwayOverlay() {
  if (Root::Instance()->IsOnTutorial) throw Interrupted();
  co_await TouchIfFree(Overlay());
}

// Loops until the widget has a free point and lies still, removing one obstacle per round: an
// overlay, a strange window or a scroll position out of view. Returning means that TouchPoint has
// just succeeded, which Tap, Hold and Choose rely on.
Routine Hand::Reach(Ref<Object> widget) {
  for (const double end = Time::RealNow() + Patience;;) {
    // A tap on a list that still glides only stops it.
    if (widget && TouchPoint(*widget)) {
      const Vec2 before = ScreenPosition(*widget);
      co_await NextFrame{};
      // At rest means less than half a pixel of movement in one frame. Once the time is up, a
      // widget that still moves is accepted too, so endless motion cannot hold up the loop.
      if (widget && TouchPoint(*widget) &&
          ((ScreenPosition(*widget) - before).Length() < 0.5f || Time::RealNow() > end))
        break;
      continue;
    }
    // Comes ahead of the errors below, so a widget hidden by a change of stage counts as an
    // interruption and not as a failure.
    if (!Sees(widget) && battle.Get() != StageManager::Instance()) throw Interrupted();
    if (!widget) throw std::runtime_error("a button has gone");
    if (Time::RealNow() > end) {
      const Ref<Object> cover = TouchTarget::Find(ScreenPosition(*widget)).Object;
      throw std::runtime_error(fmt::format("{} is {}", widget->Path(),
                                           !Sees(widget) ? "hidden"
                                           : cover       ? "under " + cover->Path()
                                                         : "out of reach"));
    }
    // An offer that came by itself, or the window of a neighbour that moved under the finger.
    const bool isStrangeWindow =
        widget->IsInside(Hud().AllContent.Get()) && !Overlay() && !Hud().IsAllPopupClosed() && !IsGuided();
    // With a Patience of 12 the window is closed only after 6 seconds, which leaves the first half
    // to scrolling and overlays, and the second to reaching the widget after the closing.
    if (isStrangeWindow && Time::RealNow() > end - Patience / 2) {
      co_await CloseWindow();
      continue;
    }
    if (Sees(widget) && !Overlay()) co_await ScrollTowards(widget);
    co_await TapAwayOverlay();
  }
  // A widget that is free at once never passes TapAwayOverlay, so the tutorial is checked here as
  // well.
  if (Root::Instance()->IsOnTutorial) throw Interrupted();
  Begin();
}

// Reaches the button afresh for each try, since it may have moved or been covered after a touch
// that did not click. An empty button ends in Reach with an exception.
Routine Hand::Tap(Ref<Button> button) {
  for (int tries = 0; tries < MostTries; ++tries) {
    co_await Reach(button ? button->object : nullptr);
    bool hasClicked = false;
    co_await TouchButton(button, hasClicked);
    if (hasClicked) co_return;
  }
  throw std::runtime_error(fmt::format("{} takes no tap", button ? button->object->Path() : "a button"));
}

Routine Hand::Use(std::string content, Ref<Button> button, Condition result) {
  co_await Tap(button);
  // The result is tested before anything is tapped away. Claim needs this order, because the
  // reward window it looks for is itself an overlay that would be closed.
  for (const double end = Time::RealNow() + Patience; !result();) {
    if (Time::RealNow() > end) {
      if (battle.Get() != StageManager::Instance()) throw Interrupted();
      throw std::runtime_error(fmt::format("no result of {}", content));
    }
    co_await (Consent() ? TouchIfFree(Consent()) : TapAwayOverlay());
  }
  ++Log.Used[content];
}

Routine Hand::Claim(std::string content, Ref<Button> button) {
  co_await Use(std::move(content), button, [] { return Sees(Hud().RewardWindow); });
  // Wait closes the window itself, as Overlay offers its CloseBtn.
  co_await Wait("the end of the rewards", [] { return !Sees(Hud().RewardWindow); });
}

Routine Hand::Hold(Ref<Object> widget, Condition goesOn, float seconds) {
  co_await Reach(widget);
  // The point is kept for the release, so both events hit the same place even if the widget moves
  // meanwhile.
  const Vec2 point = *TouchPoint(*widget);
  const double end = Time::RealNow() + seconds;
  Input::Add({.kind = Kind::TouchDown, .position = point});
  co_await Until{[&] { return !goesOn() || Time::RealNow() > end; }};
  Input::Add({.kind = Kind::TouchUp, .position = point});
  co_await RealSeconds{SecondsPerTouch};
}

Routine Hand::Choose(Ref<DropDown> list, int option) {
  if (list->Value() == option) co_return;
  std::vector<Ref<Toggle>> rows;
  for (int tries = 0; tries < MostTries && rows.empty(); ++tries) {
    co_await Reach(list->object);
    co_await Touch(*TouchPoint(*list->object));
    // The open list is looked for in the last child of the canvas. Its toggles are gathered in
    // tree order, which has to match the option numbers; if none turn up in three tries, rows.at
    // throws.
    const Ref<Object> screen = list->object->GetInParents<Canvas>()->object->Children().back();
    screen->ForEachInChildren<Toggle>([&rows](Toggle& row) { rows.emplace_back(&row); });
  }
  co_await Tap(rows.at(option));
}

Routine Hand::Wait(std::string what, Condition condition, float seconds) {
  for (const double end = Time::RealNow() + seconds; !condition(); co_await TapAwayOverlay()) {
    // Here continue still runs the loop's last part, so an overlay is tapped away before the
    // condition is tested again.
    if (Time::RealNow() <= end) continue;
    // A new battle excuses the timeout only in an ordinary stage. In a special fight or in the
    // village it is reported as a failure.
    if (battle.Get() != StageManager::Instance() && !IsInSpecialFight() && !Village::Instance()) throw Interrupted();
    throw std::runtime_error(fmt::format("waited in vain for {}", what));
  }
}

Routine Hand::CloseWindow() {
  if (Hud().IsSaveMode) {
    // Aims just inside the right end of the slider, as a point on the very edge might miss it.
    const Rectangle slider = Hud().UISavingMode->Slider->object->GetRect()->WorldArea();
    co_return co_await Touch(Camera::OfInterface()->WorldToScreen(Vec2{slider.max.x - 0.01f, slider.Center().y}));
  }
  const bool isInTutorial = Root::Instance()->IsOnTutorial;
  Ref<Button> button = Overlay();
  // Between two guided steps, buttons that lead on come before those that close the window.
  if (!button && isInTutorial)
    button = FindButton({"OKBtn", "StartBtn", "UseBtn", "PlayBtn", "ClassChangeNoticeBtn", "ClassChangeBtn"});
  if (!button) button = FindButton({"CloseBtn", "CloseButton", "ExitBtn", "UpgradeCloseBtn"});
  if (!button && !isInTutorial && !PopupManager::Instance()->Stack().empty()) co_return co_await PressBackKey();
  // Some windows only wait for a touch.
  co_await (button ? TouchIfFree(button) : Touch(ScreenMiddle()));
}

// The first call puts the finger down and later ones only move it, so it stays down until
// ReleaseStick. Only the direction counts, not its length: (3, 4) moves the finger 120 pixels, 72
// across and 96 up.
Routine Hand::Steer(Vec2 direction) {
  constexpr float StickPixels = 120;
  if (!stick) {
    stick = ScreenMiddle();
    // Below any sign that lies in the middle of the screen.
    for (Ref<Object> under;
         (under = TouchTarget::Find(*stick).Object) && under->GetInParents<Button>() && stick->y > 0;)
      stick->y -= StickPixels / 2;
    Input::Add({.kind = Kind::TouchDown, .finger = StickFinger, .position = *stick});
    co_await NextFrame{};
  }
  Input::Add(
      {.kind = Kind::TouchMove, .finger = StickFinger, .position = *stick + direction.Normalized() * StickPixels});
  co_await RealSeconds{SecondsPerLook};
}

// Does nothing if the stick is not held. Forgetting the position makes the next Steer look for a
// free place again.
void Hand::ReleaseStick() {
  if (stick) Input::Add({.kind = Kind::TouchUp, .finger = StickFinger, .position = *stick});
  stick.reset();
}

}  // namespace kestrune
