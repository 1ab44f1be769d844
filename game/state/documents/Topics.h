#pragma once

#include "game/state/UserData.h"

// Every save topic in the order in which a state is read: its name, the server's table, its writer and its reader.
// Equipment and dragon swords are checked against the properties, which therefore come first.
#define TOPICS(TOPIC)                                                                \
  TOPIC(Property, "player_data", GetSavePropertyDic, SetPropertyData)                \
  TOPIC(Equipment, "gear", GetSaveEquipmentDic, SetEquipmentData)                    \
  TOPIC(Coworker, "Quibol_collect", GetSaveCoworkerDic, SetCoworkerData)             \
  TOPIC(HeroSkill, "skill_collect", GetSaveHeroSkillDic, SetHeroSkillData)           \
  TOPIC(Dragon, "vehicle", GetSaveDragonList, SetDragonData)                         \
  TOPIC(Item, "", GetSaveItemDic, SetItemData)                                       \
  TOPIC(Time, "seven_days", GetSaveTimeDic, SetTimeData)                             \
  TOPIC(Customize, "costume", GetSaveCustomizeDic, SetCustomizeData)                 \
  TOPIC(Quest, "quest", GetSaveQuestDic, SetQuestData)                               \
  TOPIC(ContentInit, "contents_open", GetSaveContentInitDic, SetContentPropertyData) \
  TOPIC(DragonRelic, "gem", GetSaveDragonRelicDic, SetDragonRelicData)               \
  TOPIC(DragonSwordRune, "rune", GetSaveDragonSwordRuneDic, SetDragonSwordRuneData)  \
  TOPIC(Farm, "castle_farm", GetSaveFarmDic, SetFarmData)                            \
  TOPIC(Lab, "castle_lab", GetSaveLabDic, SetLabData)                                \
  TOPIC(Temple, "castle_shrine", GetSaveTempleDic, SetTempleData)                    \
  TOPIC(Store, "store", GetSaveStoreDic, SetStoreData)                               \
  TOPIC(DragonTrip, "hunting", GetSaveTripDragonList, SetDragonTripData)             \
  TOPIC(Account, "", GetSaveAccountDic, SetAccountData)                              \
  TOPIC(Jewel, "block", GetSaveJewelDic, SetJewelData)                               \
  TOPIC(Fishing, "castle_ruins", GetSaveFishingDic, SetFishingData)                  \
  TOPIC(Cook, "castle_house", GetSaveCookDic, SetCookData)                           \
  TOPIC(AD, "treasurebox_levelup", GetSaveAdDic, SetAdData)                          \
  TOPIC(UserInfo, "unit", GetSaveUserInfoDic, SetUserInfoData)                       \
  TOPIC(EventQuest, "asset_consume", GetSaveEventQuestDic, SetEventQuestData)        \
  TOPIC(BlockedUser, "dice_board", GetSaveBlockedUser, SetBlockedUserData)           \
  TOPIC(PVPRecords, "arena", GetSavePVPRecords, SetPVPRecordData)                    \
  TOPIC(DailyFree, "wing", GetSaveDailyFreeDic, SetDailyFreeData)                    \
  TOPIC(DragonSword, "godweapon", GetSaveDragonSwordDic, SetDragonSwordData)         \
  TOPIC(DailyQuest, "levelup", GetSaveDailyQuestDic, SetDailyQuestData)              \
  TOPIC(WeeklyQuest, "player_battle", GetSaveWeeklyQuestDic, SetWeeklyQuestData)     \
  TOPIC(RouletteQuest, "skill_battle", GetSaveRouletteQuestDic, SetRouletteQuestData)

namespace kestrune {

inline constexpr UserData::DataType AllTopics[] = {
#define TOPIC(Name, Table, Writer, Reader) UserData::DataType::Name,
    TOPICS(TOPIC)
#undef TOPIC
};

// The server shows the properties to other players, and keeps them under this key.
inline constexpr std::string_view ProfileKey = "Pimbrook";

// A reader gets a parsed document that is not null.
#define TOPIC(Name, Table, Writer, Reader)        \
  void Writer(UserData& state, JsonWriter& json); \
  void Reader(UserData& state, const Json& document);
TOPICS(TOPIC)
#undef TOPIC

// What is left to repair once all topics have been read.
void ReconcileTopics(UserData& state);

}  // namespace kestrune
