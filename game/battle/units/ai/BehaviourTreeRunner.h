#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lets a unit act by itself: ticks its behaviour tree each frame while it is enabled.
class BehaviourTreeRunner : public Component {
  CONTENT(BehaviourTreeRunner);

 public:
  // Begins a fresh copy of the tree.
  void InitTree();
};

}  // namespace kestrune
