#pragma once

#include <vector>

#include "game/data/records/FusionRuneData.h"
#include "game/growth/items/ItemGrid.h"

namespace kestrune {

struct DragonSwordRuneData;
struct RuneUpgradeData;

// A sword rune lies either in the reserve or in a slot. Fusion rune i, once it has a level, stays in slot i.

inline constexpr int RuneSlotCount = 6, NoRune = -1;
// Its frame is that of the fusion runes too.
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

// Into the first free slot, whose index is told; -1, with nothing changed, without a free slot or without the rune.
int PlaceRune(int id);
void EmptyRuneSlot(int slot);
// Every fusion rune that has a level takes its slot; a sword rune there goes back to the reserve.
void PlaceFusionRunes();

bool CanUpgradeRune(int id);
// Pays and turns one copy into the next grade: that in the slot, or with -1 one of the reserve. Tells the rune's id
// afterwards.
int UpgradeRuneGrade(int id, int slot);

}  // namespace kestrune
