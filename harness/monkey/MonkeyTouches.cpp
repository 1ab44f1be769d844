#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Units.h"
#include "engine/scene/Object.h"
#include "engine/ui/Button.h"
#include "engine/ui/RecentTaps.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TouchTarget.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"
#include "game/town/village/VillageNPC.h"
#include "game/ui/ButtonHoldHandler.h"
#include "harness/ClickWatch.h"
#include "harness/monkey/Coverage.h"
#include "harness/monkey/Gestures.h"
#include "harness/monkey/Monkey.h"

namespace kestrune {

namespace {

constexpr const char* Texts[] = {
    "Momo",
    "Kestrel7",
    "용사",
    "a",
    " ",
    "12",
    "300",
    "-1",
    "99999999999999999999",
    "{0}",
    "%s%n",
    "\"\\",
    "'; --",
    "<b>x</b>",
    "<color=#f",
    "🐉🐉🐉",
    "e\u0301",
    "A long line of words that goes on and on, far beyond the end of any field that the game may have",
};

bool NameHas(const Object& widget, std::initializer_list<std::string_view> words) {
  return std::ranges::any_of(words, [&](std::string_view word) { return widget.Name.find(word) != word.npos; });
}

// Above 1 for what leads away or is everywhere, below 1 for what starts something.
float Reluctance(const Object& widget, bool isStaying) {
  if (NameHas(widget, {"ItemInfo"})) return 12;
  if (NameHas(widget, {"Close", "Exit", "Cancel"})) return isStaying ? 6 : 1;
  if (NameHas(widget, {"Start", "Play", "Enter", "Battle", "Join", "Town", "Guild"})) return 0.3f;
  return 1;
}

// Summons that a toggle has set off go on by themselves, and press their button.
bool PressesItself(const Object& button) {
  bool repeats = false;
  World::Get().ForEach<Toggle>(
      [&](const Toggle& toggle) { repeats |= toggle.object->Name == "BuyCompletelyToggle" && toggle.IsOn(); });
  return repeats && NameHas(button, {"SummonButtons", "OneButton", "TenButton"});
}

}  // namespace

Vec2 Monkey::AnyPoint() {
  return {Between(0.0f, Screen::Size().x), Between(0.0f, Screen::Size().y)};
}

std::optional<Touchable> Monkey::ChooseWidget() {
  // A weighted random order, as drawn without replacement. Only a widget whose turn has come is searched for a free
  // point.
  std::multimap<float, Touchable> order;
  for (const Touchable& touchable : Touchable::All()) {
    const int own = touches[touchable.widget->Path()], ofKind = kindTouches[Coverage::WidgetName(*touchable.widget)];
    const float rarity = float(1 + own) * std::sqrt(float(1 + ofKind)) * Reluctance(*touchable.widget, isStaying);
    order.emplace(std::exponential_distribution<float>()(random) * rarity, touchable);
  }
  for (auto& [turn, touchable] : order)
    if (const std::optional<Vec2> point = touchable.FindFreePoint()) {
      touchable.screen = *point;
      const std::string kind = Coverage::WidgetName(*touchable.widget);
      ++touches[touchable.widget->Path()];
      ++kindTouches[kind];
      if (touchable.widget->Get<Button>()) journal.Count("widget", kind);
      return touchable;
    } else if (const Ref<Button> button = touchable.widget->Get<Button>(); button && button->Interactable) {
      journal.Count("covered", Coverage::WidgetName(*touchable.widget));
    }
  return std::nullopt;
}

void Monkey::TouchWidget() {
  const std::optional<Touchable> chosen = ChooseWidget();
  if (!chosen) {
    TapAnywhere();
    return phone.Wait(0.5f);
  }
  const std::string path = chosen->widget->Path();
  if (chosen->isDragged) {
    Note("drag", path);
    Gestures::Drag(phone, chosen->screen, AnyPoint());
  } else if (Chance(chosen->widget->Get<ButtonHoldHandler>() ? 40 : 2)) {
    Note("hold", path);
    Gestures::Tap(phone, chosen->screen, Between(0.3f, 3.0f));
  } else if (Chance(12)) {
    TapRepeatedly(*chosen);
  } else {
    Note("tap", path);
    Gestures::Tap(phone, chosen->screen);
  }
  // Often the next action comes before this one has had its effect.
  if (Chance(60)) phone.Wait(Between(0.0f, 0.5f));
}

// The later taps may land beside the first. Hasty ones must not pay by a button that has come under the finger since
// the first tap, nor pay rubies after another one has paid. After RecentTaps::Insistence seconds they may.
void Monkey::TapRepeatedly(const Touchable& chosen) {
  const int taps = Chance(70) ? Between(2, 3) : Between(4, 12);
  const float gap = Chance(50) ? 0 : Between(0.0f, 0.4f),
              miss = Chance(50) ? 0 : 60 * Screen::Size().x / ReferenceSize.x;
  const bool isHasty = gap + 2 * phone.FrameSeconds < RecentTaps::Pause;
  const std::string path = chosen.widget->Path();
  // A rest before the taps: the first one is then not taken for a hasty one, and no list glides under the others.
  phone.Wait(3);
  if (!phone.IsRunning()) return;
  Note("tap repeatedly", fmt::format("{} times {}, {:.0f} aside", taps, path, miss));
  struct Aim {
    Vec2 screen;
    Ref<Object> seen;
  };
  const auto buttonAt = [](Vec2 screen) { return HandlerAround<Button>(TouchTarget::Find(screen).Object.Get()); };
  std::vector<Aim> aims;
  for (int tap = 0; tap < taps; ++tap) {
    const float angle = Between(0.0f, 6.28f);
    const Vec2 screen = chosen.screen + Vec2{std::cos(angle), std::sin(angle)} * (tap > 0 ? miss : 0);
    aims.push_back({screen, buttonAt(screen)});
  }
  const double insists = Time::RealNow() + RecentTaps::Insistence;
  bool hasPaid = false;
  for (int tap = 0; tap < taps && phone.IsRunning(); ++tap) {
    const Ref<Object> pressed = buttonAt(aims[tap].screen);
    const std::string name = pressed ? pressed->Path() : "";
    std::optional<ClickWatch> watch;
    if (pressed && Root::Instance()) watch.emplace(*pressed->Get<Button>());
    const bool pressesItself = pressed && PressesItself(*pressed);
    Ledger::TakePayments();
    Gestures::Tap(phone, aims[tap].screen);
    const std::string paid = Ledger::TakePayments();
    const bool buysAgain = hasPaid && (' ' + paid).find(" Dia ") != paid.npos;
    hasPaid |= !paid.empty();
    if (isHasty && tap > 0 && !pressesItself && Time::RealNow() < insists && watch && *watch->HasClicked &&
        !paid.empty() && (pressed != aims[tap].seen || buysAgain))
      journal.Fail(fmt::format("Tap {} on {} has paid {}by {}", tap + 1, path, paid, name));
    phone.Wait(gap);
  }
}

void Monkey::TapAnywhere() {
  const Vec2 point = AnyPoint();
  Note("tap anywhere", fmt::format("{:.0f}, {:.0f}", point.x, point.y));
  Gestures::Tap(phone, point);
}

// It also steers the hero, and walks him through the town.
void Monkey::DragAnywhere() {
  const Vec2 from = AnyPoint(), to = AnyPoint();
  Note("drag anywhere", fmt::format("{:.0f}, {:.0f} to {:.0f}, {:.0f}", from.x, from.y, to.x, to.y));
  Gestures::Drag(phone, from, to, Chance(50) ? 0 : Between(0.0f, 3.0f));
}

// Most buildings of the town and the guild lie outside the screen. False when there is no walking now.
bool Monkey::WalkToBuilding() {
  if (!BootedGame::IsIn("Village") || !Root::Instance()->HUD->IsAllPopupClosed()) return false;
  std::vector<Ref<Object>> buildings;
  World::Get().ForEach<VillageNPC>([&](const VillageNPC& building) { buildings.push_back(building.object); });
  if (buildings.empty()) return false;
  const Ref<Object> building = OneOf(buildings);
  Note("walk", building->Path());
  const Vec2 middle = Screen::Size() * 0.5f;
  const Vec2 way = Camera::OfWorld()->WorldToScreen(building->WorldPosition()) - middle;
  Gestures::Drag(phone, middle, middle + way * (100 / std::max(Distance(way, {}), 1.0f)), Between(0.5f, 3.0f));
  return true;
}

// A second finger that stays down during other actions, until the next call.
void Monkey::RestFinger() {
  using Kind = InputEvent::Kind;
  if (std::exchange(isFingerResting, false)) {
    Note("lift the resting finger");
    Input::Add({.kind = Chance(70) ? Kind::TouchUp : Kind::TouchLost, .finger = 1});
  } else {
    const std::optional<Touchable> chosen = ChooseWidget();
    Note("rest a finger", chosen ? chosen->widget->Path() : "");
    Input::Add({.kind = Kind::TouchDown, .finger = 1, .position = chosen ? chosen->screen : AnyPoint()});
    isFingerResting = true;
  }
  phone.Step();
}

void Monkey::TypeText() {
  constexpr Key Keys[] = {Key::Backspace, Key::Delete, Key::Left, Key::Home, Key::SelectAll};
  const std::string text = Chance(50) ? OneOf(Texts) : fmt::format("Ape{}", Between(0, 999));
  Note("type", text);
  if (Chance(60)) Gestures::PressKey(phone, Key::SelectAll);
  Gestures::Type(phone, text);
  if (Chance(20)) Gestures::PressKey(phone, OneOf(Keys));
  if (Chance(80)) Gestures::PressKey(phone, Key::Enter);
}

void Monkey::PressBack() {
  if (isStaying && Chance(80)) return TouchWidget();
  const int times = Chance(80) ? 1 : Between(2, 4);
  Note("back", fmt::format("{} times", times));
  for (int press = 0; press < times; ++press) Gestures::PressKey(phone, Key::Back);
  if (Chance(50)) phone.Wait(Between(0.0f, 0.5f));
}

}  // namespace kestrune
