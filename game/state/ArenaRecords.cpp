#include "game/app/Root.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/JsonForms.h"

namespace kestrune {
namespace {

constexpr std::size_t KeptRecords = 20;
constexpr int SecondsUntilRematch = 1800;

std::int64_t Now() {
  return Root::Instance()->TimeManager->NowTime;
}

}  // namespace

void UserData::AddPVPRecord(const PVPPlayerData& enemy, bool isWin) {
  const auto account = ParseNumber<int>(enemy.AccountID);
  if (enemy.IsDummyData || !account) return;
  std::erase_if(PVPRecords, [&](const PVPRecord& record) { return record.AccID == *account; });
  PVPRecords.insert(PVPRecords.begin(), {.AccID = *account,
                                         .Lv = enemy.PlayerLevel,
                                         .Name = enemy.Nickname,
                                         .Power = enemy.CombatPower,
                                         .Win = isWin,
                                         .ProfileIcon = enemy.ProfileIcon,
                                         .Rank = enemy.Rank,
                                         .Time = Now()});
  if (PVPRecords.size() > KeptRecords) PVPRecords.resize(KeptRecords);
  SaveManager::AddChangedDataType(DataType::PVPRecords);
}

bool UserData::CanPVPBattle(std::string_view accountID) const {
  const PVPRecord* record = GetPVPRecord(accountID);
  return !record || Now() - SecondsUntilRematch >= record->Time;
}

const PVPRecord* UserData::GetPVPRecord(std::string_view accountID) const {
  const auto account = ParseNumber<int>(accountID);
  const auto found = std::ranges::find_if(PVPRecords, [&](const PVPRecord& record) { return record.AccID == account; });
  return found == PVPRecords.end() ? nullptr : &*found;
}

}  // namespace kestrune
