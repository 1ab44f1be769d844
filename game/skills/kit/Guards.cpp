#include "game/skills/kit/Guards.h"

#include "engine/navigation/NavAgent.h"
#include "game/app/Root.h"
#include "game/app/pools/PooledObject.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

namespace {

std::uint32_t UseOf(const Ref<Object>& object) {
  const Ref<PooledObject> mark = object ? object->Get<PooledObject>() : nullptr;
  return mark ? mark->HandOut : 0;
}

}  // namespace

Finally Undo(Player& unit, std::function<void(Player&)> undo) {
  return Finally([unit = Ref<Player>(&unit), life = unit.SpawnNumber, undo = std::move(undo)] {
    if (unit && unit->SpawnNumber == life) undo(*unit);
  });
}

void Finally::Release() {
  if (const std::function<void()> taken = std::exchange(call, {})) Guarded(nullptr, "end of a cast", taken);
}

Finally HoldFlag(Player& unit, bool UnitState::* flag) {
  unit.*flag = true;
  return Undo(unit, [flag](Player& held) { held.*flag = false; });
}

Finally HoldAI(Player& unit) {
  unit.StopAI();
  return Undo(unit, [](Player& held) {
    if (!held.IsDead() && !held.isBreakingOpen) held.StartAI();
  });
}

Finally HoldAgent(Player& unit) {
  if (unit.NavMeshAgent) unit.NavMeshAgent->SetEnabled(false);
  return Undo(unit, [](Player& held) {
    if (held.NavMeshAgent) held.NavMeshAgent->SetEnabled(true);
  });
}

Finally HoldStick() {
  const Ref<VirtualJoyStick> stick = Root::Instance()->JoyStick;
  if (stick) stick->Locked = true;
  return Finally([stick] {
    if (stick) stick->Locked = false;
  });
}

Borrowed::Borrowed(Ref<Object> object) : object(object), use(UseOf(object)) {}

Ref<Object> Borrowed::Get() const {
  return object && object->IsShown() && UseOf(object) == use ? object : nullptr;
}

void Borrowed::Release() {
  if (const Ref<Object> mine = Get()) ReturnToPool(mine);
  object = nullptr;
}

}  // namespace kestrune
