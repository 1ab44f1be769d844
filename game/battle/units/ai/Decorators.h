#pragma once

#include "engine/scene/Time.h"
#include "game/battle/units/ai/Node.h"

namespace kestrune::ai {

// Reshapes the result of its only child.
class DecoratorNode : public Node {
  CONTENT(DecoratorNode);

 public:
  FIELD(Child, child);

  std::span<const Child> Children() const override { return {&child, child ? 1u : 0u}; }
};

class Inverter : public DecoratorNode {
  NODE(Inverter);

 protected:
  State OnUpdate() override;
};

class Succeed : public DecoratorNode {
  NODE(Succeed);

 protected:
  State OnUpdate() override;
};

class Failure : public DecoratorNode {
  NODE(Failure);

 protected:
  State OnUpdate() override;
};

// A child that has ended begins again at the next tick.
class Repeat : public DecoratorNode {
  NODE(Repeat);

 public:
  FIELD(bool, restartOnSuccess, true);
  FIELD(bool, restartOnFailure, false);

 protected:
  State OnUpdate() override;
};

// Fails after a time and leaves its child where it is.
class Timeout : public DecoratorNode {
  NODE(Timeout);

 public:
  FIELD(float, duration, 1);

 protected:
  void OnStart() override { startTime = Time::Now(); }
  State OnUpdate() override;

 private:
  Working<double> startTime;
};

// Stands at the top of a tree.
class RootNode : public DecoratorNode {
  NODE(RootNode);

 protected:
  State OnUpdate() override { return child->Update(); }
};

}  // namespace kestrune::ai
