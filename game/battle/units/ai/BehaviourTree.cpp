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
  return copy;
}

void BehaviourTree::Bind(const ai::Context& context) {
  ai::Traverse(*rootNode, [&](ai::Node& node) { node.context = &context; });
}

}  // namespace kestrune
