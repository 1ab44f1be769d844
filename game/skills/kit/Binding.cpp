#include "game/skills/kit/Binding.h"

#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

Binding::Binding(const std::vector<SameUnit>& candidates, Skip skip) {
  for (const SameUnit& candidate : candidates)
    if (Player* unit = candidate.Get(); unit && !IsSkipped(*unit, nullptr, skip)) Bind(*unit);
}

void Binding::Bind(Player& unit) {
  if (unit.IsDead() || unit.isBreakingOpen) return;
  unit.ActionState = ActionState::Idle;
  Play(unit, "idle", true);
  unit.StopNavMesh();
  units.emplace_back(unit);
  holds.push_back(HoldAI(unit));
}

void Binding::Release() {
  holds.clear();
}

}  // namespace kestrune
