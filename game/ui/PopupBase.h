#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A panel that binds its buttons when it is first shown.
class PopupBase : public Component {
  CONTENT(PopupBase);

 public:
  void OnCreate() override { BindUIEventListener(); }

 protected:
  virtual void BindUIEventListener() {}
};

}  // namespace kestrune
