#pragma once

#include <vector>

#include "game/battle/units/ai/Node.h"

namespace kestrune::ai {

// Decides which of its children run.
class CompositeNode : public Node {
  CONTENT(CompositeNode);

 public:
  FIELD(std::vector<Child>, children);

  std::span<const Child> Children() const override { return children; }
};

// Tries its children in turn until one does not fail. One that runs is continued, without asking those before it again.
class Selector : public CompositeNode {
  NODE(Selector);

 protected:
  void OnStart() override { current = 0; }
  State OnUpdate() override;

  Working<std::size_t> current;
};

// Asks from the first child on at every tick, and aborts the one that ran when an earlier one takes over.
class InterruptSelector : public Selector {
  NODE(InterruptSelector);

 protected:
  State OnUpdate() override;
};

// Does its children in turn until one does not succeed.
class Sequencer : public CompositeNode {
  NODE(Sequencer);

 protected:
  void OnStart() override { current = 0; }
  State OnUpdate() override;

 private:
  Working<std::size_t> current;
};

// Does one child, drawn anew at each start.
class RandomSelector : public CompositeNode {
  NODE(RandomSelector);

 protected:
  void OnStart() override;
  State OnUpdate() override;

 private:
  Working<std::size_t> current;
};

// Does all children at once and succeeds when all have; the first failure aborts those that still run.
class Parallel : public CompositeNode {
  NODE(Parallel);

 protected:
  void OnStart() override;
  State OnUpdate() override;

 private:
  Working<std::vector<State>> childrenLeftToExecute;
};

}  // namespace kestrune::ai
