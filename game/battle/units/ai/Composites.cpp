/*
 * Runs the children of composite nodes and folds their results into one. Selector and Sequencer
 * keep the index of the child they stopped at, so a child that is Running is continued at the next
 * tick, and OnStart sets that index back. Parallel keeps a result for each child instead.
 */
#include "game/battle/units/ai/Composites.h"

#include "engine/base/Random.h"

namespace kestrune::ai {

REGISTER(CompositeNode);
REGISTER(Selector);
REGISTER(InterruptSelector);
REGISTER(Sequencer);
REGISTER(RandomSelector);
REGISTER(Parallel);

Node::State Selector::OnUpdate() {
  for (std::size_t i = current; i < children.size(); ++i) {
    current = i;
    const State result = children[i]->Update();
    if (result != State::Failure) return result;
  }
  return State::Failure;
}

Node::State InterruptSelector::OnUpdate() {
  const std::size_t previous = current;
  current = 0;
  const State result = Selector::OnUpdate();
  // If child 2 was running and child 0 now takes over, current is 0 and child 2 is aborted. A
  // child that was asked again and failed in this tick is no longer Running and is left alone.
  if (current != previous && children[previous]->state == State::Running) children[previous]->Abort();
  return result;
}

Node::State Sequencer::OnUpdate() {
  for (std::size_t i = current; i < children.size(); ++i) {
    current = i;
    const State result = children[i]->Update();
    if (result != State::Success) return result;
  }
  return State::Success;
}

void RandomSelector::OnStart() {
  current = std::size_t(Random::Range(0, int(children.size())));
}
Node::State RandomSelector::OnUpdate() {
  // There must be at least one child, as at() throws on an empty list.
  return children.at(current)->Update();
}

void Parallel::OnStart() {
  childrenLeftToExecute.value.assign(children.size(), State::Running);
}
Node::State Parallel::OnUpdate() {
  std::vector<State>& left = childrenLeftToExecute.value;
  bool stillRunning = false;
  // In a tree that was copied while this step ran, the list is empty and nothing is left to do.
  for (std::size_t i = 0; i < left.size(); ++i) {
    // A child that has succeeded is not ticked again while its siblings go on.
    if (left[i] != State::Running) continue;
    const State result = children[i]->Update();
    if (result == State::Failure) {
      for (std::size_t j = 0; j < left.size(); ++j)
        if (left[j] == State::Running) children[j]->Abort();
      return State::Failure;
    }
    stillRunning |= result == State::Running;
    left[i] = result;
  }
  return stillRunning ? State::Running : State::Success;
}

}  // namespace kestrune::ai
