#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/battle/units/ai/BehaviourTree.h"

namespace kestrune {

// Lets a unit act by itself: ticks a copy of its behaviour tree each frame while it is enabled.
class BehaviourTreeRunner : public Component {
  CONTENT(BehaviourTreeRunner);

 public:
  OPTIONAL_FIELD(Ref<class BehaviourTree>, tree);

  // Goes on with a copy of the tree as it is: its steps know whether they had started, but the composites begin again
  // with their first child.
  void InitTree();
  // Begins anew with the tree as its author wrote it.
  void Restart();

  void OnStart() override;
  void OnFrame() override;

 private:
  void Replace(std::unique_ptr<class BehaviourTree> copy);

  ai::Context context;
  // A step of the running tree may be what asks for a new copy; the old one then lives to the end of its tick.
  std::unique_ptr<class BehaviourTree> running, retired;
  bool isTicked = false;
};

}  // namespace kestrune
