#pragma once

#include "game/battle/units/Player.h"
#include "game/battle/units/ai/Node.h"

namespace kestrune::ai {

// A step that does something itself.
class ActionNode : public Node {
  CONTENT(ActionNode);
};

// A step that does something with its unit.
class UnitAction : public ActionNode {
  CONTENT(UnitAction);

 protected:
  virtual State Act(Player& unit) = 0;
  // When the step begins and when it ends.
  virtual void Begin(Player&) {}
  virtual void End(Player&) {}

 private:
  void OnStart() final { Begin(*context->Player); }
  void OnStop() final { End(*context->Player); }
  State OnUpdate() final { return Act(*context->Player); }
};

}  // namespace kestrune::ai
