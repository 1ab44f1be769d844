/*
 * Gives the three structures one interface over separate saved fields. The index picks a level, a
 * flag and a timer from parallel arrays, which must keep the same order. StartLevelUp pays, raises
 * the flag and starts the timer; CompleteIfDue later undoes flag and timer and raises the level.
 */
#include "game/town/farm/FarmStructure.h"

#include <array>
#include <stdexcept>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FarmTableData.h"
#include "game/state/SaveManager.h"

namespace kestrune {

namespace {

constexpr auto Topic = UserData::DataType::Farm;
constexpr std::array Levels{&UserData::FarmHouseLevel, &UserData::FarmDogLevel, &UserData::FarmCarriageLevel};
constexpr std::array Flags{&UserData::IsHouseUpgrading, &UserData::IsDogUpgrading, &UserData::IsCarriageUpgrading};
constexpr std::array Timers{AccerateTimeType::FarmHouse, AccerateTimeType::FarmDog, AccerateTimeType::FarmCarriage};

}  // namespace

// The references lead into the saved user data, which is why const methods can change it. An index
// outside 0 to 2 throws here.
FarmStructure::FarmStructure(int index)
    : index(index),
      level(*Root::Instance()->UserData.*Levels.at(index)),
      isUpgrading(*Root::Instance()->UserData.*Flags.at(index)) {}

const FarmTableData& FarmStructure::Row() const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FarmTableData>(index);
  if (!row) throw std::out_of_range("The farm's table lacks a structure");
  return *row;
}

TimedUpgrade FarmStructure::Timer() const {
  return TimedUpgrade(Timers[index]);
}

bool FarmStructure::IsMaxLevel() const {
  return level >= Row().MaxLevel;
}

int FarmStructure::Price() const {
  // Level 0 costs as much as level 1, and the price stops rising at the highest level.
  return Row().GoodsMod * std::clamp(level, 1, Row().MaxLevel);
}

bool FarmStructure::StartLevelUp() const {
  // Paying comes first, so a refused payment leaves flag and timer untouched.
  if (!Root::Instance()->AddFarmHammer(-Price(), Contents::FARM)) return false;
  SaveManager::SetValue(isUpgrading, true, Topic);
  Timer().Start(Row().LevelUpTimeMod * level);
  return true;
}

bool FarmStructure::CompleteIfDue() const {
  if (!isUpgrading || !Timer().HasPassed()) return false;
  // At the highest level the upgrade is closed without a further step.
  if (!IsMaxLevel()) SaveManager::SetValue(level, level + 1, Topic);
  SaveManager::SetValue(isUpgrading, false, Topic);
  Timer().Clear();
  return true;
}

}  // namespace kestrune
