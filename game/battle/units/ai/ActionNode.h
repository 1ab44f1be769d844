#pragma once

#include "game/battle/units/ai/Node.h"

namespace kestrune::ai {

// A step that does something itself.
class ActionNode : public Node {
  CONTENT(ActionNode);
};

}  // namespace kestrune::ai
