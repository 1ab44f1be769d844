#pragma once

#include <memory>

#include "engine/scene/DataAsset.h"
#include "game/battle/units/ai/Node.h"

namespace kestrune {

// How a kind of unit behaves, as its author wrote it. Each unit runs a copy of its own.
class BehaviourTree : public DataAsset {
  CONTENT(BehaviourTree);

 public:
  FIELD(ai::Child, rootNode);
  ai::Node::State treeState = ai::Node::State::Running;
  ai::Blackboard blackboard;

  // A tree that has ended is not ticked again.
  ai::Node::State Update();
  std::unique_ptr<BehaviourTree> Clone() const;
  void Bind(const ai::Context& context);
  // As if it had never been ticked.
  void Reset();
};

}  // namespace kestrune
