#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

namespace kestrune {

// Thrown where code follows a reference to something that does not exist. Every call from the engine into game code
// catches it, so that it ends that one call and the frame goes on.
class MissingReference : public std::runtime_error {
 public:
  MissingReference() : runtime_error("followed an empty reference") {}
};

// Says whether its owner still exists. The counter behind it is never freed, so it can be asked at any time later.
class Life {
 public:
  Life();
  ~Life() { End(); }
  Life(const Life&) = delete;
  Life& operator=(const Life&) = delete;

  void End();
  bool HasEnded() const { return *counter != born; }

 private:
  template <class T>
  friend class Ref;

  std::uint32_t* counter;
  std::uint32_t born;
};

// A checked handle to an object, a component or an interface of one: reads as null once its target is destroyed.
template <class T>
class Ref {
 public:
  constexpr Ref() = default;
  constexpr Ref(std::nullptr_t) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(U* target) {
    if (target) *this = Ref(target, target->GetLife());
  }
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& other) : target(other.target), counter(other.counter), born(other.born) {}
  // For a target whose class need not be known here.
  Ref(T* target, const Life& life) : target(target), counter(life.counter), born(life.born) {}

  T* Get() const { return *counter == born ? target : nullptr; }
  explicit operator bool() const { return *counter == born; }
  T* operator->() const {
    if (*counter != born) [[unlikely]]
      Missing();
    return target;
  }
  T& operator*() const { return *operator->(); }

  template <class U>
  bool operator==(const Ref<U>& other) const {
    return Get() == other.Get();
  }
  bool operator==(const T* other) const { return Get() == other; }
  bool operator==(std::nullptr_t) const { return !*this; }

 private:
  template <class U>
  friend class Ref;

  [[noreturn]] static void Missing() { throw MissingReference(); }

  static constexpr std::uint32_t Never = 0;
  T* target = nullptr;
  const std::uint32_t* counter = &Never;
  std::uint32_t born = 1;
};

}  // namespace kestrune
