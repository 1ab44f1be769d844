#pragma once

#include <vector>

#include "game/data/records/FusionRuneData.h"
#include "game/growth/items/ItemGrid.h"

namespace kestrune {

struct DragonSwordRuneData;
struct RuneUpgradeData;

// A sword rune lies either in the reserve or in a slot. Fusion rune i, once it has a level, stays in slot i.

inline constexpr int RuneSlotCount = 6, NoRune = -1;
// Fusion runes have the frame of this grade, too.
inline constexpr int HighestRuneGrade = 7;

constexpr bool IsFusionRune(int id) {
  return id >= FirstFusionRune;
}

// Null for what the tables lack.
const DragonSwordRuneData* FindSwordRune(int id);
const FusionRuneData* FindFusionRune(int id);
const RuneUpgradeData* FindRuneUpgrade(int grade);
int FusionRuneLevel(int id);

// The sword level that opens the slot.
int RuneSlotUnlockLevel(int slot);
bool IsRuneSlotLocked(int slot);
// The lowest slot that is open and empty; -1 for none.
int FirstFreeRuneSlot();

// The kinds in the reserve, and every copy of them: the higher grade first, then the lower id.
std::vector<const DragonSwordRuneData*> ReserveRunes();
std::vector<GridItem> ReserveRuneCopies();
// False when none is held.
bool TakeReserveRune(int id);

// Puts a rune of the reserve into the first free slot and returns the slot. Returns -1, with nothing changed, when no
// slot is free or no such rune is held.
int PlaceRune(int id);
void EmptyRuneSlot(int slot);
// Every fusion rune that has a level takes its slot; a sword rune there goes back to the reserve.
void PlaceFusionRunes();

bool CanUpgradeRune(int id);
// Turns one copy into the rune of the next grade, and pays for it: the copy in `slot`, or one of the reserve when
// `slot` is -1. Returns the id of the new rune, or `id` when nothing could be done.
int UpgradeRuneGrade(int id, int slot);

}  // namespace kestrune
