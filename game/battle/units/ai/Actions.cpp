#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Time.h"
#include "game/battle/units/ai/ActionNode.h"

// Steps that have nothing to do with units. Content names them, so nothing else needs to know the classes.

namespace kestrune::ai {

class Wait : public ActionNode {
  NODE(Wait);

 public:
  FIELD(float, duration, 1);

 private:
  void OnStart() override { startTime = Time::Now(); }
  State OnUpdate() override { return Time::Now() - startTime > duration ? State::Success : State::Running; }

  Working<double> startTime;
};

class Log : public ActionNode {
  NODE(Log);

 public:
  FIELD(std::string, message);

 private:
  State OnUpdate() override {
    kestrune::Log::Info("{}", message);
    return State::Success;
  }
};

// Succeeds with the chance that it is given.
class RandomFailure : public ActionNode {
  NODE(RandomFailure);

 public:
  FIELD(float, chanceOfFailure, 0.5f);

 private:
  State OnUpdate() override { return Random::Between(0.0f, 1.0f) <= chanceOfFailure ? State::Success : State::Failure; }
};

REGISTER(ActionNode);
REGISTER(UnitAction);
REGISTER(Wait);
REGISTER(Log);
REGISTER(RandomFailure);

}  // namespace kestrune::ai
