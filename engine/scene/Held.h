#pragma once

#include <memory>

#include "engine/scene/Ref.h"

namespace kestrune {

// A plain data object that several may hold: following an empty one throws, like an empty reference.
template <class T>
class Held {
 public:
  Held() = default;
  Held(std::nullptr_t) {}
  Held(std::shared_ptr<T> object) : object(std::move(object)) {}
  template <class... Args>
  static Held Make(Args&&... args) {
    return std::make_shared<T>(std::forward<Args>(args)...);
  }

  T* Get() const { return object.get(); }
  explicit operator bool() const { return object != nullptr; }
  T* operator->() const {
    if (!object) [[unlikely]]
      throw MissingReference();
    return object.get();
  }
  T& operator*() const { return *operator->(); }

 private:
  std::shared_ptr<T> object;
};

}  // namespace kestrune
