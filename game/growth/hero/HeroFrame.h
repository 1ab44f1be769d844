#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A tab of the hero window.
class HeroFrame : public Component {
  CONTENT(HeroFrame);

 public:
  // The tab's clean-up when it is hidden. The window never calls it.
  virtual void DisableFrame() {}
};

}  // namespace kestrune
