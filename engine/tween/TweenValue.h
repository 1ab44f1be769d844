#pragma once

#include <array>
#include <type_traits>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"

// How tweens reach values without knowing the classes that have them. A value called Size is read by Size() and written
// by SetSize(value); where there are no such methods, it is a public member.

namespace kestrune {

namespace TweenValue {

using Floats = std::array<float, 4>;

inline Floats Split(float value) {
  return {value};
}
inline Floats Split(Vec2 value) {
  return {value.x, value.y};
}
inline Floats Split(Vec3 value) {
  return {value.x, value.y, value.z};
}
inline Floats Split(Color value) {
  return {value.r, value.g, value.b, value.a};
}

template <class Value>
Value Merge(const Floats& value) {
  if constexpr (std::is_same_v<Value, float>)
    return value[0];
  else if constexpr (std::is_same_v<Value, Vec2>)
    return {value[0], value[1]};
  else if constexpr (std::is_same_v<Value, Vec3>)
    return {value[0], value[1], value[2]};
  else
    return Value{value[0], value[1], value[2], value[3]};
}

#define TWEEN_VALUE(Name)                                                                                  \
  struct Name {                                                                                            \
    template <class T>                                                                                     \
    static auto Read(T& thing) {                                                                           \
      if constexpr (requires { thing.Name(); })                                                            \
        return thing.Name();                                                                               \
      else                                                                                                 \
        return thing.Name;                                                                                 \
    }                                                                                                      \
    template <class T, class Value>                                                                        \
    static void Write(T& thing, Value value) {                                                             \
      if constexpr (requires { thing.Set##Name(value); })                                                  \
        thing.Set##Name(value);                                                                            \
      else                                                                                                 \
        thing.Name = value;                                                                                \
    }                                                                                                      \
    template <class T>                                                                                     \
    static constexpr bool In = requires(T& thing) { thing.Name; } || requires(T& thing) { thing.Name(); }; \
  }

TWEEN_VALUE(AnchoredPosition);
TWEEN_VALUE(Size);
TWEEN_VALUE(Color);
TWEEN_VALUE(Opacity);
TWEEN_VALUE(Fill);
#undef TWEEN_VALUE

template <class Property, class T>
constexpr bool Has = Property::template In<std::remove_reference_t<T>>;

}  // namespace TweenValue

// Reads and writes one value of a thing as up to four numbers.
struct TweenAccess {
  void (*read)(void* thing, TweenValue::Floats& value);
  void (*write)(void* thing, const TweenValue::Floats& value);
};

namespace TweenValue {

template <class Property, class T>
constexpr TweenAccess AccessOf{
    [](void* thing, Floats& value) { value = Split(Property::Read(*static_cast<T*>(thing))); },
    [](void* thing, const Floats& value) {
      T& target = *static_cast<T*>(thing);
      Property::Write(target, Merge<decltype(Property::Read(target))>(value));
    }};

template <class Value>
constexpr TweenAccess MemberAccess{
    [](void* member, Floats& value) { value = Split(*static_cast<Value*>(member)); },
    [](void* member, const Floats& value) { *static_cast<Value*>(member) = Merge<Value>(value); }};

}  // namespace TweenValue

}  // namespace kestrune
