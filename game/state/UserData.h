#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/Json.h"
#include "engine/scene/Enum.h"
#include "game/data/Item.h"
#include "game/quests/Tutorial.h"

namespace kestrune {

// The player's whole saved state. Everything reads it directly and changes it only through SaveManager.
class UserData {
 public:
  // The save topics: each is one document.
  INNER_ENUM(DataType, Property, Equipment, Coworker, HeroSkill, Dragon, Item, Quest, Time, Customize, ContentInit,
             DragonSwordRune, DragonRelic, Farm, Lab, Temple, Store, DragonTrip, Jewel, Fishing, Cook, AD, UserInfo,
             EventQuest, BlockedUser, DailyFree, PVPRecords, DragonSword, DailyQuest, WeeklyQuest, RouletteQuest,
             Account);
  INNER_ENUM(AccountInfoType, NickName, PlayerID, AccountID, LoginType, Channel);

  // The state has been loaded; until then nothing is saved.
  bool DataInit = false;
  bool AccountInfoInit = false;

  int PlayerLevel = 1, CurrentStage = 0, CurrentSection = 0, ProfileIcon = 0;
  enum Tutorial Tutorial = Tutorial::Start;
  int DragonLevel = 1;

  std::map<AccountInfoType, std::string> AccountInfoDic = {{AccountInfoType::LoginType, "guest"}};
  void SetAccountInfo(AccountInfoType accountInfo, std::string value) {
    AccountInfoDic[accountInfo] = std::move(value);
  }
  // Empty for an entry that was never set.
  std::string GetAccountInfo(AccountInfoType accountInfo) const;

  // Sets the assets that the login brought; they count as saved.
  void LoadUserItemDataFromServer(const Json& assets);

  std::int64_t GetAsset(enum Item itemType) const;

  // The document of a topic as JSON text, from the current state.
  std::string GetSaveData(DataType dataType);

  // The server's name for a topic; empty for Item and Account, which it does not keep as documents.
  static std::string_view GetSaveTable(DataType dataType);
};

}  // namespace kestrune
