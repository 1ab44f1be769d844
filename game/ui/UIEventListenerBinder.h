#pragma once

#include <functional>
#include <utility>

namespace kestrune {

// Binds the handlers of a window once, however often it is opened.
class UIEventListenerBinder {
 public:
  explicit UIEventListenerBinder(std::function<void()> bindAction) : bindAction(std::move(bindAction)) {}

  void BindUIEventListener() {
    if (!std::exchange(bind, true) && bindAction) bindAction();
  }

 private:
  std::function<void()> bindAction;
  bool bind = false;
};

}  // namespace kestrune
