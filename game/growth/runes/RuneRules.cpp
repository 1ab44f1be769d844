#include "game/growth/runes/RuneRules.h"

#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/RuneUpgradeData.h"
#include "game/growth/items/Reserve.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

UserData& User() {
  return *Root::Instance()->UserData;
}

void SetRuneSlot(int slot, int id) {
  SaveManager::SetListIdx(User().DragonSwordRuneList, slot, id, Topic::Property);
}

}  // namespace

const DragonSwordRuneData* FindSwordRune(int id) {
  return Root::Instance()->GameData->GetTableDataByID<DragonSwordRuneData>(id);
}

const FusionRuneData* FindFusionRune(int id) {
  return Root::Instance()->GameData->GetTableDataByID<FusionRuneData>(id);
}

const RuneUpgradeData* FindRuneUpgrade(int grade) {
  return Root::Instance()->GameData->GetTableDataByID<RuneUpgradeData>(grade);
}

int FusionRuneLevel(int id) {
  const std::size_t index = id - FirstFusionRune;
  return index < User().FusionRunes.size() ? User().FusionRunes[index].LV : 0;
}

// --- Slots

int RuneSlotUnlockLevel(int slot) {
  constexpr int levels[] = {1, 1, 3, 5, 7, 10};
  return std::size_t(slot) < std::size(levels) ? levels[slot] : 1;
}

bool IsRuneSlotLocked(int slot) {
  return User().DragonSwordLevel < RuneSlotUnlockLevel(slot);
}

int FirstFreeRuneSlot() {
  for (int slot = 0; slot < RuneSlotCount; ++slot)
    if (!IsRuneSlotLocked(slot) && User().DragonSwordRuneList.at(slot) == NoRune) return slot;
  return -1;
}

int PlaceRune(int id) {
  const int slot = FirstFreeRuneSlot();
  if (slot < 0 || !TakeReserveRune(id)) return -1;
  SetRuneSlot(slot, id);
  return slot;
}

void EmptyRuneSlot(int slot) {
  const int id = User().DragonSwordRuneList.at(slot);
  if (id == NoRune) return;
  if (!IsFusionRune(id)) Root::Instance()->AddDragonSwordRune(id);
  SetRuneSlot(slot, NoRune);
}

void PlaceFusionRunes() {
  for (int slot = 0; slot < RuneSlotCount; ++slot) {
    const int id = FirstFusionRune + slot;
    if (FusionRuneLevel(id) <= 0 || User().DragonSwordRuneList.at(slot) == id) continue;
    EmptyRuneSlot(slot);
    SetRuneSlot(slot, id);
  }
}

// --- The reserve

std::vector<const DragonSwordRuneData*> ReserveRunes() {
  return HeldRows<DragonSwordRuneData>(User().DragonSwordRuneDict, [](auto* row) { return -row->Grade; });
}

std::vector<GridItem> ReserveRuneCopies() {
  return ListCopies(ReserveRunes(), User().DragonSwordRuneDict);
}

bool TakeReserveRune(int id) {
  return TakeCopy(User().DragonSwordRuneDict, id, Topic::DragonSwordRune);
}

// --- Upgrades

bool CanUpgradeRune(int id) {
  const DragonSwordRuneData* row = FindSwordRune(id);
  if (!row || row->Grade >= HighestRuneGrade || !FindSwordRune(row->NextRuneId)) return false;
  const RuneUpgradeData* upgrade = FindRuneUpgrade(row->Grade);
  return upgrade && upgrade->EnhanceCost >= 0 && User().DragonTear >= upgrade->EnhanceCost;
}

int UpgradeRuneGrade(int id, int slot) {
  if (!CanUpgradeRune(id)) return id;
  Root& root = *Root::Instance();
  const DragonSwordRuneData& row = *FindSwordRune(id);
  if (slot < 0 ? !TakeReserveRune(id) : User().DragonSwordRuneList.at(slot) != id) return id;
  slot < 0 ? root.AddDragonSwordRune(row.NextRuneId) : SetRuneSlot(slot, row.NextRuneId);
  root.AddDragonTear(-FindRuneUpgrade(row.Grade)->EnhanceCost, Contents::DRAGON_SWORD_RUNE);
  return row.NextRuneId;
}

}  // namespace kestrune
