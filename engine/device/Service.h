#pragma once

#include <memory>

#include "engine/scene/Ref.h"

namespace kestrune {

// A service that the device offers. There is one of each kind; where the device has none, a stand-in answers, which
// tests can script: Store::Use<ScriptedStore>().
template <class T>
class Service {
 public:
  Service() = default;
  Service(const Service&) = delete;
  Service& operator=(const Service&) = delete;
  virtual ~Service() = default;

  const Life& GetLife() const { return life; }

  static T& Get() {
    if (!current) current = T::MakeStandIn();
    return *current;
  }
  template <class U, class... Args>
  static U& Use(Args&&... args) {
    auto service = std::make_unique<U>(std::forward<Args>(args)...);
    U& used = *service;
    current = std::move(service);
    return used;
  }

 private:
  Life life;
  static inline std::unique_ptr<T> current;
};

}  // namespace kestrune
