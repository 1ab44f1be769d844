/*
 * Works out a slot's price, chance and bonus from the saved data and the tables, and carries out
 * level-ups and jewel moves. A SlotGrowth keeps just the slot's index, so each call sees the
 * current level, failures and jewels. Attempt pays, rolls and saves in one go. The socket methods
 * move jewels between the slot and the player's JewelDict, and FillSockets is built from TakeJewel
 * and PutJewel.
 */
#include "game/growth/equipment/slots/SlotRules.h"

#include <algorithm>
#include <limits>
#include <map>
#include <set>
#include <tuple>

#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/JewelData.h"
#include "game/growth/items/Reserve.h"
#include "game/rules/PlayerFacts.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

int Progress() {
  return PlayerFacts::FurthestProgress(*Root::Instance()->UserData);
}

template <class Row>
const Row& Required(int id) {
  // A missing row throws here, so callers use the reference without a check.
  const Row* row = Root::Instance()->GameData->GetTableDataByID<Row>(id);
  if (!row) throw MissingReference();
  return *row;
}

}  // namespace

EquipmentSlotData& SlotGrowth::Data() const {
  return Root::Instance()->UserData->EquipmentSlotDatas.at(index);
}

const EquipmentSlotInfoData& SlotGrowth::Info() const {
  return Required<EquipmentSlotInfoData>(index);
}

const EquipmentSlotExpData& SlotGrowth::LevelRow() const {
  return Required<EquipmentSlotExpData>(Data().LV);
}

bool SlotGrowth::CanLevelUp() const {
  return Progress() >= Info().UnlockStage;
}

bool SlotGrowth::IsPastUnlockStage() const {
  return Progress() > Info().UnlockStage;
}

// --- The level

int SlotGrowth::Price() const {
  // The level's row has one price for each slot. A negative entry counts as free.
  return std::max(LevelRow().LvUpDia.at(index), 0);
}

bool SlotGrowth::IsAffordable(int dia) const {
  return !Data().IsMaxLevel() && dia >= Price();
}

std::int64_t SlotGrowth::Chance() const {
  constexpr std::int64_t Certain = 10000;
  // A base of 3000 with a correction of 500 and 4 failures gives 5000. The count is widened before
  // multiplying so that a long losing streak cannot overflow.
  return std::min(LevelRow().SuccessProb + std::int64_t(Data().FailCnt) * LevelRow().CorrectionProb, Certain);
}

float SlotGrowth::BonusAt(int level) const {
  // Level 1 adds nothing; with a SlotStatMOD of 2, level 4 adds 6.
  return Info().SlotStatMOD * float(level - 1);
}

bool SlotGrowth::Attempt() const {
  Root& root = *Root::Instance();
  // The price depends on the level, so it is taken before the level changes. A refused payment
  // returns false without a roll or a counted failure.
  if (!root.AddEquipmentDia(-Price(), Contents::EQUIPMENT_SLOT)) return false;
  EquipmentSlotData& data = Data();
  // The roll starts at 1, so a chance of 0 cannot succeed. It must come before FailCnt changes, as
  // Chance reads it.
  const bool isSuccess = Random::Between(1, 10000) <= Chance();
  if (isSuccess) SaveManager::SetEncrypted(data.LV, data.LV + 1, Topic::Property);
  SaveManager::SetEncrypted(data.FailCnt, isSuccess ? 0 : data.FailCnt + 1, Topic::Property);
  root.SaveManger->Save();
  return isSuccess;
}

// --- The sockets

int SlotGrowth::UnlockLevel(int socket) const {
  const auto& levels = Info().JewelUnlockLevel;
  // A socket the table does not list gets a level that is out of reach, so it stays locked.
  return socket < levels.size() ? levels[socket] : std::numeric_limits<int>::max();
}

bool SlotGrowth::HasFreeSocket() const {
  for (int socket = 0; socket < SocketCount; ++socket)
    if (IsFree(socket)) return true;
  return false;
}

const JewelData* SlotGrowth::JewelIn(int socket) const {
  const int id = Data().Jewels.at(socket);
  return id == NoJewel ? nullptr : Root::Instance()->GameData->GetTableDataByID<JewelData>(id);
}

bool SlotGrowth::Accepts(int jewel) const {
  return Root::Instance()->GetSameStatJewelCountInSlot(jewel, index) < MostJewelsOfAStat;
}

bool SlotGrowth::HasJewelToPut() const {
  return HasFreeSocket() && Root::Instance()->HasUnEquippedSlotJewel(index);
}

bool SlotGrowth::PutJewel(int socket, int jewel) const {
  // The lock is checked before a copy is taken, and the old jewel leaves only once the new one is
  // in hand.
  if (!IsOpen(socket) || !TakeCopy(Root::Instance()->UserData->JewelDict, jewel, Topic::Jewel)) return false;
  TakeJewel(socket);
  SaveManager::SetListIdx(Data().Jewels, socket, jewel, Topic::Property);
  return true;
}

void SlotGrowth::TakeJewel(int socket) const {
  const int jewel = Data().Jewels.at(socket);
  if (jewel == NoJewel) return;
  Root::Instance()->AddJewel(jewel);
  SaveManager::SetListIdx(Data().Jewels, socket, NoJewel, Topic::Property);
}

int SlotGrowth::FillSockets() const {
  // The jewels go back first so that they compete with the held ones below.
  for (int socket = 0; socket < SocketCount; ++socket)
    if (IsOpen(socket)) TakeJewel(socket);

  const std::map<int, int>& held = Root::Instance()->UserData->JewelDict;
  const auto jewels = HeldRows<JewelData>(held, [](const JewelData* row) { return -row->Grade; });
  // The slot's own stat comes first, then the grade. Further copies of a jewel come before one of a lower grade.
  std::set<std::tuple<bool, int, int, StatType>> choices;
  // False sorts before true. With two copies of an own-stat jewel of grade 5 and other stats of
  // grades 6 and 4, the order is own 5, other 6, own 5, other 4.
  for (const JewelData* row : jewels)
    for (int copy = 0; copy < std::min(CopiesOf(held, row->ID), MostJewelsOfAStat); ++copy)
      choices.emplace(row->StatType != Info().StatType || copy > 0, -row->Grade, copy, row->StatType);
  int filled = 0;
  for (const auto& [isLater, grade, copy, stat] : choices) {
    // The jewels are tried from the highest grade down, so the best one that is left of this stat goes in.
    const auto goesIn = [&, stat](const JewelData* row) {
      // The list was read before any jewel went in, so one may be used up by now; PutJewel then
      // returns false and the next is tried.
      return row->StatType == stat && Accepts(row->ID) && PutJewel(filled, row->ID);
    };
    // The count is also the next socket's number, so it moves on only after a success.
    if (filled < SocketCount && std::ranges::any_of(jewels, goesIn)) ++filled;
  }
  return filled;
}

}  // namespace kestrune
