#include "server/RemoteConfiguration.h"

#include <fmt/chrono.h>

namespace kestrune {
namespace {

constexpr std::string_view defaults = R"({
  "FORCEUPDATE_AOS": false, "FORCEUPDATE_IOS": false, "FORCEUPDATE_ONE": false,
  "ANDROID_CURR_VERSION": "1.0.0", "IOS_CURR_VERSION": "1.0.0", "ONE_CURR_VERSION": "1.0.0",
  "AOS_TEST_VERSION": "0.0.0", "IOS_TEST_VERSION": "0.0.0", "BETA_VERSION": "0.0.0",
  "UPDATAURL_GOOGLE": "", "UPDATAURL_ONESTORE": "", "UPDATAURL_IOS": "",
  "CHANGE_CHANNEL_FROM_DEFAULT": 1, "DEFAULT_ACC_TICKET": 25, "AUTOSAVETIME": 60,
  "DAILY_FREE_DIA": 100, "DAILY_FREE_COSTUMETICKET": 2, "DAILY_FREE_JEWELKEY": 1, "DAILY_FREE_DRAGONTEAR": 20,
  "GUILD_DONATE_DIA": 100, "BROADCAST_SLOT_LEVEL": 50, "BROADCAST_FUSIONRUNE_LEVEL": 10, "FINAL_STAGE_DIA": 3000,
  "LUMBERY_BOOST_TIME": 15, "FARM_BOOST_TIME": 15, "COOK_BOOST_TIME": 30, "FISH_BOOST_TIME": 30,
  "PROB_TABLE_KEY": 0, "LOG_ON": true,
  "LIVE_CONTENT_LOCK": false, "PVP_LOCK": false, "WORLDBOSS_LOCK": false, "TOWER_LOCK": false, "DUNGEON_LOCK": false,
  "GUILDDUNGEON_LOCK": false, "GUILDBOSS_LOCK": false, "FREE_GUILDDUNGEON": false,
  "CHANNEL": [{"ID": 0, "COMPLEX": 0, "NAME": 104100, "FINAL_STAGE": 500},
              {"ID": 1, "COMPLEX": 1, "NAME": 104101, "FINAL_STAGE": 500},
              {"ID": 2, "COMPLEX": 0, "NAME": 104102, "FINAL_STAGE": 500}],
  "MAINTENANCE_MESSAGE": {"en": "The server is under maintenance until {0}."}, "MAINTENANCE_TIME": "12:00",
  "UPDATE_NOTICE": {"en": "Fight your way through the stages, raise your dragons and build up the town.",
                    "kr": "스테이지를 돌파하고, 드래곤을 키우고, 마을을 가꿔 보세요.",
                    "jp": "ステージを突破し、ドラゴンを育て、町を発展させましょう。",
                    "vi": "Vượt qua các ải, nuôi rồng và xây dựng thị trấn của bạn.",
                    "cs": "闯过重重关卡，培养你的龙，建设你的城镇。",
                    "ct": "闖過重重關卡，培養你的龍，建設你的城鎮。"},
  "UPDATE_NOTICE_ONE": {"en": ""},
  "UPDATE_NOTICE_INFO": {"version": "0", "url": "", "title":
    "{\"en\":\"Welcome!\",\"kr\":\"환영합니다!\",\"jp\":\"ようこそ！\",\"vi\":\"Chào mừng!\",\"cs\":\"欢迎！\",\"ct\":\"歡迎！\"}"},
  "UPDATE_NOTICE_INFO_ONE": {"version": "0", "url": "", "title": "{\"en\":\"\"}"}
})";

// "yyyyMMddHHmm" in Korea Standard Time.
std::string KoreanDate(std::int64_t time) {
  return fmt::format("{:%Y%m%d%H%M}", fmt::gmtime(static_cast<std::time_t>(time + 9 * 3600)));
}

// Events follow each other without a pause, two weeks each.
void AddEvents(Json& remote, std::int64_t now) {
  // Each kind counts another sort of ticket.
  constexpr int length = 14 * 86400, kinds = 3;
  const std::int64_t number = now / length;
  // The next ones are listed too, for a game that runs past the end.
  std::vector<Json> totalSpendEvents, spendEvents;
  for (const std::int64_t listed : {number, number + 1}) {
    Json event = Json::MakeObject(
        {{"TYPE", 0}, {"START", KoreanDate(listed * length)}, {"END", KoreanDate((listed + 1) * length)}});
    totalSpendEvents.push_back(event);
    event.Set("TYPE", listed % kinds);
    event.Set("STEPREWARD", 300047);
    event.Set("STEPREWARDCOUNT", 10);
    spendEvents.push_back(event);
  }
  remote.Set("TOTALSPEND_EVENT_SET", Json::MakeList(std::move(totalSpendEvents)));
  remote.Set("CONSUMEEVENT_SET", Json::MakeList(std::move(spendEvents)));
  remote.Set("ROULETTE_EVENT_START", KoreanDate(number * length));
  remote.Set("ROULETTE_EVENT_END", KoreanDate((number + 1) * length));
}

}  // namespace

Json MakeRemoteConfiguration(std::int64_t now) {
  Json remote = Json::Parse(defaults).value();
  AddEvents(remote, now);
  return remote;
}

}  // namespace kestrune
