#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/tween/Curve.h"
#include "engine/tween/TweenValue.h"

namespace kestrune {

struct TweenRun;

// A value that moves over time:
//
//   Tween::Move(object, place, 0.5f).Ease(Ease::InBack).RealTime().OnDone(this, [this] { Land(); });
//
// It starts from the value found at its first step. Killing it leaves the value where it stands and calls nothing; the
// same happens when its target is destroyed. On a hidden object it runs on. Of two tweens on one value the
// later-started one wins. A Tween is a handle: keep it to kill the tween or to wait for it, or forget it.
//
// `thing` is an object, a component or a reference to one.
class Tween {
 public:
  Tween() = default;

  // --- Places and shape of objects. Turns are in degrees.
  template <class Thing>
  static Tween Move(const Thing& thing, Vec3 to, float seconds) {
    return Start(thing, PlaceAccess, All, to, seconds);
  }
  template <class Thing>
  static Tween MoveX(const Thing& thing, float to, float seconds) {
    return Start(thing, PlaceAccess, X, Vec3(to, 0), seconds);
  }
  template <class Thing>
  static Tween MoveY(const Thing& thing, float to, float seconds) {
    return Start(thing, PlaceAccess, Y, Vec3(0, to), seconds);
  }
  template <class Thing>
  static Tween MoveLocalY(const Thing& thing, float to, float seconds) {
    return Start(thing, LocalPlaceAccess, Y, Vec3(0, to), seconds);
  }
  template <class Thing>
  static Tween Turn(const Thing& thing, float to, float seconds) {
    return Start(thing, TurnAccess, All, to, seconds);
  }
  template <class Thing>
  static Tween Scale(const Thing& thing, Vec3 to, float seconds) {
    return Start(thing, ScaleAccess, All, to, seconds);
  }
  template <class Thing>
  static Tween Scale(const Thing& thing, float to, float seconds) {
    return Scale(thing, Vec3(to, to, to), seconds);
  }

  // Hops to a place in the world.
  template <class Thing>
  static Tween Jump(const Thing& thing, Vec3 to, float height, float seconds, int hops = 1) {
    return Start(thing, PlaceAccess, All, to, seconds).Hop(height, hops);
  }
  // Swing by the strength and calm down until the value is exactly what it was. Vibrations are counted per second.
  template <class Thing>
  static Tween PunchScale(const Thing& thing, Vec3 strength, float seconds, int vibrations = 10, float elasticity = 1) {
    return Start(thing, ScaleAccess, All, strength, seconds).Punch(vibrations, elasticity);
  }
  // The strength is in the units of the object's parent: pixels for interface widgets.
  template <class Thing>
  static Tween ShakePlace(const Thing& thing, float seconds, Vec2 strength, int vibrations = 10) {
    return Start(thing, LocalPlaceAccess, All, Vec3(strength), seconds).Shake(vibrations);
  }
  template <class Thing>
  static Tween ShakeTurn(const Thing& thing, float seconds, float strength, int vibrations = 10) {
    return Start(thing, TurnAccess, All, strength, seconds).Shake(vibrations);
  }
  template <class Thing>
  static Tween ShakeScale(const Thing& thing, float seconds, Vec2 strength, int vibrations = 10) {
    return Start(thing, ScaleAccess, All, Vec3(strength), seconds).Shake(vibrations);
  }

  // --- Values of widgets, cameras and whatever else has them; see TweenValue.h.
  template <class Thing>
  static Tween MoveAnchored(const Thing& thing, Vec2 to, float seconds) {
    return StartValue<TweenValue::AnchoredPosition>(thing, All, to, seconds);
  }
  template <class Thing>
  static Tween MoveAnchoredX(const Thing& thing, float to, float seconds) {
    return StartValue<TweenValue::AnchoredPosition>(thing, X, Vec2{to, 0}, seconds);
  }
  template <class Thing>
  static Tween MoveAnchoredY(const Thing& thing, float to, float seconds) {
    return StartValue<TweenValue::AnchoredPosition>(thing, Y, Vec2{0, to}, seconds);
  }
  // Of a rectangle or, with one number, the view of a camera.
  template <class Thing, class Value>
  static Tween Size(const Thing& thing, Value to, float seconds) {
    return StartValue<TweenValue::Size>(thing, All, to, seconds);
  }
  template <class Thing>
  static Tween Color(const Thing& thing, struct Color to, float seconds) {
    return StartValue<TweenValue::Color>(thing, All, to, seconds);
  }
  // The opacity of a group, or the alpha of a thing with a colour.
  template <class Thing>
  static Tween Fade(const Thing& thing, float to, float seconds) {
    if constexpr (TweenValue::Has<TweenValue::Opacity, decltype(*thing)>)
      return StartValue<TweenValue::Opacity>(thing, All, to, seconds);
    else
      return StartValue<TweenValue::Color>(thing, Alpha, kestrune::Color{0, 0, 0, to}, seconds);
  }
  template <class Thing>
  static Tween Fill(const Thing& thing, float to, float seconds) {
    return StartValue<TweenValue::Fill>(thing, All, to, seconds);
  }

  // --- Any other value: a member of the owner, or what two functions read and write.
  template <class Owner, class Value>
  static Tween To(const Owner& owner, Value& member, std::type_identity_t<Value> to, float seconds) {
    return Start(Ref<Object>(ObjectOf(*owner), (*owner).GetLife()), &member, TweenValue::MemberAccess<Value>, All,
                 TweenValue::Split(to), seconds);
  }
  template <class Owner, class Get, class Set>
    requires std::is_invocable_v<Get>
  static Tween To(const Owner& owner, Get get, Set set, std::invoke_result_t<Get> to, float seconds) {
    using Value = std::invoke_result_t<Get>;
    return StartFree(
        Ref<Object>(ObjectOf(*owner), (*owner).GetLife()),
        [get = std::move(get), set = std::move(set)](TweenValue::Floats& value, bool write) {
          if (write)
            set(TweenValue::Merge<Value>(value));
          else
            value = TweenValue::Split(Value(get()));
        },
        TweenValue::Split(Value(to)), seconds);
  }

  // --- Several tweens as one: each Append begins where the sequence ends so far, each Join with the one before it. The
  // sequence takes the tweens over; their own clock counts no more. It ends silently with the last of its targets.
  static Tween Sequence();
  Tween Append(Tween part);
  Tween Join(Tween part);
  Tween Wait(float seconds);
  template <class... Call>
  Tween Then(Call&&... call) {
    return AppendCall(Action(std::forward<Call>(call)...));
  }

  // --- How it runs. Without these: out-quad, in game time.
  Tween Ease(enum Ease ease) { return Ease(Curve(ease)); }
  Tween Ease(const Curve& curve);
  Tween RealTime();
  // Endlessly there and back again.
  Tween BackAndForth();
  // Called once when the tween has reached its end; an owner before the call bounds it to the owner's life.
  template <class... Call>
  Tween OnDone(Call&&... call) {
    return SetDone(Action(std::forward<Call>(call)...));
  }

  bool IsDone() const;
  void Kill();
  // Ends the tweens on the thing's object.
  template <class Thing>
  static void KillOn(const Thing& thing) {
    KillOnObject(*ObjectOf(*thing));
  }
  // Ends the tweens on the object and everything below it.
  static void KillAll(Object* object);

 private:
  friend class TweenRunner;
  friend struct TweenRun;

  enum Axes : std::uint8_t { X = 1, Y = 2, Alpha = 8, All = 15 };

  static const TweenAccess PlaceAccess, LocalPlaceAccess, TurnAccess, ScaleAccess;

  static Object* ObjectOf(Object& object) { return &object; }
  static Object* ObjectOf(const Component& component) { return component.object; }

  template <class Thing, class Value>
  static Tween Start(const Thing& thing, const TweenAccess& access, Axes axes, Value to, float seconds) {
    Object* object = ObjectOf(*thing);
    return Start(Ref<Object>(object), object, access, axes, TweenValue::Split(to), seconds);
  }
  template <class Property, class Thing, class Value>
  static Tween StartValue(const Thing& thing, Axes axes, Value to, float seconds) {
    auto& target = *thing;
    return Start(Ref<Object>(ObjectOf(target), target.GetLife()), &target,
                 TweenValue::AccessOf<Property, std::remove_reference_t<decltype(target)>>, axes, TweenValue::Split(to),
                 seconds);
  }
  static Tween Start(Ref<Object> object, void* target, const TweenAccess& access, Axes axes, TweenValue::Floats to,
                     float seconds);
  static Tween StartFree(Ref<Object> object, std::function<void(TweenValue::Floats&, bool write)> access,
                         TweenValue::Floats to, float seconds);
  static void KillOnObject(const Object& object);

  Tween Hop(float height, int hops);
  Tween Punch(int vibrations, float elasticity);
  Tween Shake(int vibrations);
  Tween AppendCall(Action action);
  Tween SetDone(Action action);

  explicit Tween(TweenRun* run);
  // The run, while this handle still stands for it.
  TweenRun* Run() const;

  TweenRun* run = nullptr;
  std::uint32_t serial = 0;
};

}  // namespace kestrune
