/*
 * Ticks a tree of nodes from its root and keeps the last result. The nodes reach the unit and the
 * blackboard through pointers that Bind sets, so a clone needs its own Bind before it is ticked.
 */
#include "game/battle/units/ai/BehaviourTree.h"

namespace kestrune {

REGISTER(BehaviourTree);

ai::Node::State BehaviourTree::Update() {
  if (rootNode->state == ai::Node::State::Running) treeState = rootNode->Update();
  return treeState;
}

std::unique_ptr<BehaviourTree> BehaviourTree::Clone() const {
  auto copy = std::make_unique<BehaviourTree>();
  copy->rootNode = rootNode;
  copy->treeState = treeState;
  copy->blackboard = blackboard;
  return copy;
}

void BehaviourTree::Bind(const ai::Context& context) {
  ai::Traverse(*rootNode, [&](ai::Node& node) {
    // The node keeps an address, so the context has to outlive the tree.
    node.context = &context;
    node.blackboard = &blackboard;
  });
}

void BehaviourTree::Reset() {
  treeState = ai::Node::State::Running;
  blackboard = {};
  ai::Traverse(*rootNode, [](ai::Node& node) {
    node.state = ai::Node::State::Running;
    node.started = false;
  });
}

}  // namespace kestrune
