/*
 * Runs the giant buff as one routine whose local Giant object owns every change to the unit. The
 * routine grows the unit, waits, gives back the aura and begins to shrink it; the destructor of
 * Giant restores size and attack, also when the routine is stopped halfway.
 */
#include "game/skills/hero/PlayerBuff.h"

#include <algorithm>
#include <cmath>

#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(PlayerBuff);

namespace {

// Holds what the buff changes on a unit, and takes it back however the buff ends.
class Giant {
 public:
  Giant(Ref<Player> unit, float factor, Ref<Object> aura) : FormerSize(unit->CharacterSize), unit(unit), aura(aura) {
    unit->GiantFactor = factor;
    unit->MaxAtkPower *= factor;
  }
  Giant(const Giant&) = delete;
  ~Giant() {
    if (!unit) return;
    unit->SetCharacterSize(FormerSize);
    // Divides by the factor that was applied and resets it to 1 in one step. With a buffAmount of
    // 0.5, an attack of 100 went to 150 and comes back to 100.
    unit->MaxAtkPower /= std::exchange(unit->GiantFactor, 1);
    if (!unit->object->IsShownInTree() || !PoolManager::Instance()) return;
    EndAura();
    unit->ApplyPlayerBonusStat();
  }

  // Gives up the reference as it returns the aura, because the destructor calls this again after a
  // buff that ran to its end.
  void EndAura() { PoolManager::Instance()->Restore(std::exchange(aura, nullptr)); }

  const float FormerSize;

 private:
  Ref<Player> unit;
  Ref<Object> aura;
};

Routine GiantRoutine(Ref<Player> unit, float buffAmount, float time, Ref<Object> aura) {
  constexpr int GrowthSteps = 10;
  constexpr float Growth = 0.05f, StepSeconds = 0.1f, ShrinkSeconds = 0.5f, ShrinkRate = 0.5f;
  Giant giant(unit, 1 + buffAmount, aura);
  // Ten steps of 0.05 add 0.5 to the size within one second. `time` starts counting only after
  // that.
  for (int i = 0; i < GrowthSteps; ++i) {
    unit->SetCharacterSize(unit->CharacterSize + Growth);
    co_await Seconds{StepSeconds};
  }
  co_await Seconds{time};
  giant.EndAura();
  // Eases only part of the way back in half a second; the destructor sets the exact former size.
  for (float elapsed = 0; elapsed < ShrinkSeconds; elapsed += Time::Delta()) {
    unit->SetCharacterSize(
        std::lerp(unit->CharacterSize, giant.FormerSize, std::min(Time::Delta() * ShrinkRate, 1.0f)));
    co_await NextFrame{};
  }
}

}  // namespace

void PlayerBuff::DoGiantBuff(float buffAmount, float time, Ref<Object> aura) {
  // The running buff has to be undone first, or the new Giant would remember the grown size as the
  // former one.
  StopRoutine(giantRoutine);
  giantRoutine = StartRoutine(GiantRoutine(Get<Player>(), buffAmount, time, aura));
}

}  // namespace kestrune
