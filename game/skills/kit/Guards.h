#pragma once

#include <cstdint>

#include "game/battle/units/Player.h"

// A cast may be cut off at any wait: its caster is pooled, or the scene ends. So it makes each temporary change through
// a guard: a local of its routine, which undoes the change however the routine ends. Release() does so earlier.

namespace kestrune {

// A unit in its present life. Reads as null once it is pooled, or its object has become another unit.
class SameUnit {
 public:
  SameUnit() = default;
  SameUnit(Ref<Player> unit) : unit(unit), life(unit ? unit->SpawnNumber : 0) {}
  SameUnit(Player& unit) : SameUnit(Ref<Player>(&unit)) {}

  Player* Get() const { return unit && unit->SpawnNumber == life && unit->object->IsShown() ? unit.Get() : nullptr; }
  // Null for a dead one too.
  Player* Alive() const { return Get() && !unit->IsDead() ? unit.Get() : nullptr; }
  bool operator==(const Player& other) const { return Get() == &other; }

 private:
  Ref<Player> unit;
  std::uint32_t life = 0;
};

// Runs a call once: when it is released or, at the latest, destroyed. The scene may be torn down at that moment, so the
// call must check every reference that it follows.
class Finally {
 public:
  explicit Finally(std::function<void()> call) : call(std::move(call)) {}
  Finally(Finally&& other) noexcept : call(std::exchange(other.call, {})) {}
  Finally& operator=(Finally&&) = delete;
  ~Finally() { Release(); }

  void Release();
  // Drops the call without running it.
  void Dismiss() { call = {}; }

 private:
  std::function<void()> call;
};

// Runs `undo` when the guard ends, unless the object has become another unit by then. It also runs for a unit that is
// just being hidden: a hero may be shown again without a new life.
[[nodiscard]] Finally Undo(Player& unit, std::function<void(Player&)> undo);
// Sets a flag of the unit, and clears it: HoldFlag(caster, &Player::Invincible).
[[nodiscard]] Finally HoldFlag(Player& unit, bool UnitState::* flag);
// Stops the unit's AI, and starts it again if it still lives.
[[nodiscard]] Finally HoldAI(Player& unit);
// Switches the unit's navigation agent off, so that it can leave the ground, and on again.
[[nodiscard]] Finally HoldAgent(Player& unit);
// Locks the player's stick, and unlocks it.
[[nodiscard]] Finally HoldStick();

// Owns a pooled object and returns it, unless it has ended by itself and serves somebody else by then:
//
//   Borrowed warning = ShowEffect(AreaFx, position);
class Borrowed {
 public:
  Borrowed(Ref<Object> object);
  Borrowed(Borrowed&& other) noexcept : object(std::exchange(other.object, {})), use(other.use) {}
  Borrowed& operator=(Borrowed&&) = delete;
  ~Borrowed() { Release(); }

  // Null once it is returned.
  Ref<Object> Get() const;
  Object* operator->() const { return &*Get(); }
  void Release();
  // Lets go of the object, which has to end by itself from now on.
  void Dismiss() { object = nullptr; }

 private:
  Ref<Object> object;
  std::uint32_t use = 0;
};

}  // namespace kestrune
