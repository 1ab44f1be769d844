#include "game/state/UserData.h"

#include "engine/base/Numbers.h"
#include "game/app/Pending.h"

namespace kestrune {

std::string UserData::GetAccountInfo(AccountInfoType accountInfo) const {
  const auto entry = AccountInfoDic.find(accountInfo);
  return entry == AccountInfoDic.end() ? "" : entry->second;
}

std::string_view UserData::GetSaveTable(DataType dataType) {
  switch (dataType) {
    case DataType::Property:
      return "player_data";
    case DataType::Equipment:
      return "gear";
    case DataType::Coworker:
      return "Quibol_collect";
    case DataType::HeroSkill:
      return "skill_collect";
    case DataType::Dragon:
      return "vehicle";
    case DataType::Quest:
      return "quest";
    case DataType::Time:
      return "seven_days";
    case DataType::Customize:
      return "costume";
    case DataType::ContentInit:
      return "contents_open";
    case DataType::DragonSwordRune:
      return "rune";
    case DataType::DragonRelic:
      return "gem";
    case DataType::Farm:
      return "castle_farm";
    case DataType::Lab:
      return "castle_lab";
    case DataType::Temple:
      return "castle_shrine";
    case DataType::Store:
      return "store";
    case DataType::DragonTrip:
      return "hunting";
    case DataType::Jewel:
      return "block";
    case DataType::Fishing:
      return "castle_ruins";
    case DataType::Cook:
      return "castle_house";
    case DataType::AD:
      return "treasurebox_levelup";
    case DataType::UserInfo:
      return "unit";
    case DataType::EventQuest:
      return "asset_consume";
    case DataType::BlockedUser:
      return "dice_board";
    case DataType::DailyFree:
      return "wing";
    case DataType::PVPRecords:
      return "arena";
    case DataType::DragonSword:
      return "godweapon";
    case DataType::DailyQuest:
      return "levelup";
    case DataType::WeeklyQuest:
      return "player_battle";
    case DataType::RouletteQuest:
      return "skill_battle";
    case DataType::Item:
    case DataType::Account:
      return "";
  }
  return "";
}

void UserData::LoadUserItemDataFromServer(const Json&) {
  PENDING();
}

std::int64_t UserData::GetAsset(enum Item itemType) const {
  switch (itemType) {
#define ASSET(Grant, Name, Field, Type, Start) \
  case Item::Name:                             \
    return ToInt64(Field);
    ASSETS(ASSET)
#undef ASSET
  }
  return 0;
}

std::string UserData::GetSaveData(DataType) {
  PENDING();
  return "null";
}

}  // namespace kestrune
