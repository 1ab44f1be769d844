#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/scene/FieldType.h"

// How classes show their members to content files.
//
//   class MailPopup : public Component {
//     CONTENT(MailPopup);
//    public:
//     FIELD(Ref<class Button>, CloseBtn);
//     FIELD(int, MaxCount, 8);
//     METHOD(Close);
//   };
//
// and in the source file: REGISTER(MailPopup); Where a field is named like its type, the type is written with `class`,
// `enum` or `struct` before it.

namespace kestrune {

class Authored;
class Component;
class Object;

// CONTENT takes the `Self` that it finds as `Super`: that of the base class or, without one, this.
using Self = void;

struct FieldInfo {
  std::string_view name;
  const FieldType* type;
  void* (*locate)(void* self);
  bool optional;
};

struct MethodInfo {
  std::string_view name;
  void (*call)(void* self);
};

// Which of the calls around a frame a class has, so that only those are made.
struct FrameHooks {
  bool start = false, frame = false, lateFrame = false;
};

struct ClassInfo {
  std::string_view name;
  const ClassInfo* base = nullptr;
  // Null for abstract classes and interfaces.
  Authored* (*make)() = nullptr;
  void* (*fromAuthored)(Authored*) = nullptr;
  Authored* (*toAuthored)(void*) = nullptr;
  FrameHooks hooks;
  std::vector<FieldInfo> fields;
  std::vector<MethodInfo> methods;

  // Null for an unknown name.
  static const ClassInfo* Find(std::string_view name);
  static std::vector<const ClassInfo*> All();

  bool Is(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
      if (info == &other) return true;
    return false;
  }

  // Calls a method that content named, of this class or a base; false when there is none.
  bool Call(Authored* target, std::string_view method) const;
  bool HasMethod(std::string_view method) const;
};

// What content files can make by class name: components and data assets.
class Authored {
 public:
  virtual ~Authored() = default;
  virtual const ClassInfo& GetClass() const = 0;
};

namespace detail {

constexpr int MaxContentLines = 400;

template <class T, int... Line>
constexpr auto FindContentLines(std::integer_sequence<int, Line...>) {
  constexpr bool has[] = {T::template ContentAt<Line>::Has...};
  struct {
    std::array<int, sizeof...(Line)> lines{};
    int count = 0;
  } found;
  for (int line = 0; line < int(sizeof...(Line)); ++line)
    if (has[line]) found.lines[found.count++] = line;
  return found;
}

// Calls the visitor with every FIELD and METHOD that T itself declares.
template <class T, class Visitor>
void VisitContent(Visitor& visitor) {
  static constexpr auto found = FindContentLines<T>(std::make_integer_sequence<int, MaxContentLines>{});
  [&]<int... I>(std::integer_sequence<int, I...>) {
    (T::template ContentAt<found.lines[I]>::Visit(visitor), ...);
  }(std::make_integer_sequence<int, found.count>{});
}

struct CollectedMembers {
  std::vector<FieldInfo> fields;
  std::vector<MethodInfo> methods;

  // Compiled once, for thousands of members.
  void Add(const FieldInfo& field);
  void Add(const MethodInfo& method);
};

template <class T>
struct MemberCollector : CollectedMembers {
  template <auto Member>
  void Field(std::string_view name, bool optional) {
    using Type = std::remove_reference_t<decltype(std::declval<T&>().*Member)>;
    Add(FieldInfo{name, &FieldTypeOf<Type>(), [](void* self) -> void* { return &(static_cast<T*>(self)->*Member); },
                  optional});
  }
  template <auto Member>
  void Method(std::string_view name) {
    Add(MethodInfo{name, [](void* self) { (static_cast<T*>(self)->*Member)(); }});
  }
};

}  // namespace detail

template <class T>
const std::vector<FieldInfo>& RecordFields() {
  static const std::vector<FieldInfo> fields = [] {
    detail::MemberCollector<T> members;
    detail::VisitContent<T>(members);
    return std::move(members.fields);
  }();
  return fields;
}

struct ClassBuilder {
  template <class T>
  static ClassInfo Build(std::string_view name) {
    ClassInfo info;
    info.name = name;
    if constexpr (!std::is_void_v<typename T::Super>) info.base = &T::Super::StaticClass();
    if constexpr (!std::is_abstract_v<T>) info.make = []() -> Authored* { return new T; };
    info.fromAuthored = [](Authored* authored) -> void* { return dynamic_cast<T*>(authored); };
    info.toAuthored = [](void* self) -> Authored* { return static_cast<T*>(self); };
    if constexpr (requires { &T::OnFrame; }) {
      info.hooks.start = !std::is_same_v<decltype(&T::OnStart), void (Component::*)()>;
      info.hooks.frame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
      info.hooks.lateFrame = !std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>;
    }
    detail::MemberCollector<T> members;
    detail::VisitContent<T>(members);
    info.fields = std::move(members.fields);
    info.methods = std::move(members.methods);
    return info;
  }

  // An interface that components implement besides their base class.
  template <class T>
  static ClassInfo BuildInterface(std::string_view name) {
    ClassInfo info;
    info.name = name;
    info.fromAuthored = [](Authored* authored) -> void* { return dynamic_cast<T*>(authored); };
    info.toAuthored = [](void* self) -> Authored* { return dynamic_cast<Authored*>(static_cast<T*>(self)); };
    return info;
  }
};

struct ClassRegistration {
  ClassRegistration(std::string_view name, const ClassInfo& (*info)());
};

}  // namespace kestrune

#define CONTENT_MEMBERS                                         \
  [[maybe_unused]] static constexpr int ContentLine = __LINE__; \
  template <int Line>                                           \
  struct ContentAt {                                            \
    static constexpr bool Has = false;                          \
  }

// Opens a component or data asset to content files. What follows it is private.
#define CONTENT(T)                             \
 public:                                       \
  using Super = Self;                          \
  using Self = T;                              \
  static const ClassInfo& StaticClass();       \
  const ClassInfo& GetClass() const override { \
    return StaticClass();                      \
  }                                            \
  CONTENT_MEMBERS;                             \
                                               \
 private:                                      \
  friend struct ClassBuilder

// Opens a plain record that stands inside the fields of others.
#define RECORD(T) \
  using Self = T; \
  CONTENT_MEMBERS

#define CONTENT_AT_LINE(visit)               \
  template <>                                \
  struct ContentAt<__LINE__ - ContentLine> { \
    static constexpr bool Has = true;        \
    template <class Visitor>                 \
    static void Visit(Visitor& visitor) {    \
      visit;                                 \
    }                                        \
  };                                         \
  static_assert(__LINE__ - ContentLine < detail::MaxContentLines, "too far below its CONTENT line")

// A public member that content fills by name; what follows the name is its value until then.
#define FIELD(Type, Name, ...) \
  Type Name{__VA_ARGS__};      \
  CONTENT_AT_LINE(visitor.template Field<&Self::Name>(#Name, false))

// The same for a reference that content may leave empty.
#define OPTIONAL_FIELD(Type, Name, ...) \
  Type Name{__VA_ARGS__};               \
  CONTENT_AT_LINE(visitor.template Field<&Self::Name>(#Name, true))

// The same for a private member, under a name of its own: for classes that must know when the value changes.
#define FIELD_AS(Name, Type, member, ...) \
  Type member{__VA_ARGS__};               \
  CONTENT_AT_LINE(visitor.template Field<&Self::member>(#Name, true))

// Lets content call a method without parameters, for example on a click.
#define METHOD(Name) CONTENT_AT_LINE(visitor.template Method<&Self::Name>(#Name))

#define REGISTER(T)                                           \
  const ClassInfo& T::StaticClass() {                         \
    static const ClassInfo info = ClassBuilder::Build<T>(#T); \
    return info;                                              \
  }                                                           \
  static const ClassRegistration T##Registration(#T, &T::StaticClass)

#define REGISTER_INTERFACE(T)                                                   \
  static const ClassRegistration T##Registration(#T, []() -> const ClassInfo& { \
    static const ClassInfo info = ClassBuilder::BuildInterface<T>(#T);          \
    return info;                                                                \
  })
