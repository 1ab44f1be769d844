/*
 * Ticks a single child and turns its result into another; a child that is Running keeps its
 * decorator Running, except when a timeout has passed.
 */
#include "game/battle/units/ai/Decorators.h"

namespace kestrune::ai {

REGISTER(DecoratorNode);
REGISTER(Inverter);
REGISTER(Succeed);
REGISTER(Failure);
REGISTER(Repeat);
REGISTER(Timeout);
REGISTER(RootNode);

Node::State Inverter::OnUpdate() {
  const State result = child->Update();
  return result == State::Running ? result : result == State::Success ? State::Failure : State::Success;
}
Node::State Succeed::OnUpdate() {
  return child->Update() == State::Running ? State::Running : State::Success;
}
Node::State Failure::OnUpdate() {
  return child->Update() == State::Running ? State::Running : State::Failure;
}

Node::State Repeat::OnUpdate() {
  const State result = child->Update();
  // A Running child falls under restartOnFailure here, which does no harm, as both outcomes are
  // then Running.
  const bool restarts = result == State::Success ? restartOnSuccess : restartOnFailure;
  return restarts ? State::Running : result;
}

Node::State Timeout::OnUpdate() {
  // The time is checked first, so a late child gets no further tick: with a duration of 1 and a
  // start at 10, the tick at 11.2 fails.
  return Time::Now() - startTime > duration ? State::Failure : child->Update();
}

}  // namespace kestrune::ai
