#include "game/state/UserData.h"

#include <charconv>

#include "engine/base/Numbers.h"
#include "game/data/GameData.h"
#include "game/data/records/EventQuestData.h"
#include "game/state/PlayedRoot.h"
#include "game/state/SaveManager.h"
#include "game/state/TableFit.h"

namespace kestrune {

UserData::UserData() : Tables(StateTables::OfRoot()), isPlayed(true) {
  InitUserData();
}

UserData::UserData(StateTables tables) : Tables(std::move(tables)) {
  InitUserData();
}

// Start values that do not depend on tables stand beside the fields, in the header.
void UserData::InitUserData() {
  constexpr int plots = 8, openPlots = 4;
  AccelerateTicket = Tables.DefaultAccTicket;
  for (const auto fit : {FitProperty, FitDragons, FitTripDragons, FitDragonSword, FitUserInfo, FitQuests,
                         FitDailyQuests, FitWeeklyQuests, FitRouletteQuests, FitStore, FitLabs, FitCook})
    fit(*this);
  for (const EventQuestData& row : Tables.Rows<EventQuestData>())
    if (row.Type == Tables.ConsumeEvent) EventQuest.push_back({{.ID = row.ID}});
  for (int plot = 0; plot < plots; ++plot) FarmDatas.push_back({.Locked = plot >= openPlots});
}

void UserData::MarkRepaired(DataType dataType) const {
  if (isPlayed) SaveManager::AddChangedDataType(dataType);
}

// The setters mark no asset before the state has been loaded.
void UserData::MarkRepaired(enum Item asset) const {
  const Root* root = PlayedRoot();
  if (!isPlayed || !root || !root->SaveManger) return;
  root->SaveManger->ChangedAssetTypes.Add(asset);
  MarkRepaired(DataType::Time);
}

std::string UserData::GetAccountInfo(AccountInfoType accountInfo) const {
  const auto entry = AccountInfoDic.find(accountInfo);
  return entry == AccountInfoDic.end() ? "" : entry->second;
}

// An asset beyond LastItem would be neither given nor marked for a save.
#define ASSET(Grant, Name, Field, Type, Start) static_assert(Item::Name <= LastItem);
ASSETS(ASSET)
#undef ASSET

std::int64_t UserData::GetAsset(enum Item itemType) const {
  switch (itemType) {
#define ASSET(Grant, Name, Field, Type, Start) \
  case Item::Name: return ToInt64(Field);
    ASSETS(ASSET)
#undef ASSET
  }
  return 0;
}

void UserData::AddBlockedUser(BlockChatUserList user) {
  if (!IsUserBlocked(user.accountID)) SaveManager::AddToList(BlockedUserList, std::move(user), DataType::BlockedUser);
}

bool UserData::RemoveBlockedUser(int accountID) {
  const auto user = std::ranges::find(BlockedUserList, accountID, &BlockChatUserList::accountID);
  if (user == BlockedUserList.end()) return false;
  SaveManager::RemoveFromList(BlockedUserList, *user, DataType::BlockedUser);
  return true;
}

bool UserData::IsUserBlocked(int accountID) const {
  return std::ranges::count(BlockedUserList, accountID, &BlockChatUserList::accountID);
}

int UserData::GetChannel() const {
  const std::string text = GetAccountInfo(AccountInfoType::Channel);
  int channel = -1;
  std::from_chars(text.data(), text.data() + text.size(), channel);
  return channel;
}

}  // namespace kestrune
