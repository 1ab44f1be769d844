#include <fmt/core.h>

#include <cmath>

#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/Tasks.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/RewardTrackData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/rules/TimeManager.h"
#include "game/shop/tracks/RewardTrack.h"
#include "game/state/documents/Topics.h"
#include "server/seed/Hero.h"
#include "server/seed/SeedPlayer.h"

// Lets the game itself make the players that a new server begins with, and writes down what it would send.

using namespace kestrune;

namespace {

constexpr std::array nicknames = {
    "Aldric", "Brenna",  "Caelum",   "Dorwin",   "Elspeth",  "Fenrick",   "Gisela",    "Halvard",   "Isolde",
    "Jorunn", "Kestrel", "Lysandra", "Maddox",   "Nerys",    "Osgar",     "Perrin",    "Quilla",    "Rowena",
    "Sigrun", "Tamsin",  "Ulfric",   "Vesper",   "Wystan",   "Yrsa",      "Zephyrine", "Ashdown",   "Bramble",
    "Cinder", "Drake77", "Emberlyn", "Foxglove", "Grimwald", "Hollow",    "Ivory",     "Juniper",   "Kaelith",
    "Lumen",  "Mossy",   "NightOwl", "Oakheart", "Pippin",   "Quickfoot", "Raven",     "SilverFin", "Thistle",
    "Umbra",  "Velvet",  "WolfPaw",  "Xanthe",   "Yarrow",   "Zinnia",    "Barley",    "Copper",    "Dandelion",
    "Elder",  "Flint",   "Gale",     "Hazel",    "Inky",     "Jasper",
};
constexpr int hour = 3600, month = 30 * 24 * hour;

// The rules and the server client, without anything to be seen or heard.
Root& MakeRoot() {
  const Ref<Object> object = Object::Make("Root");
  object->Hide();
  Root& root = *object->Add<Root>();
  root.TransformationData = DataAsset::Load<TransformationData>("TransformationData");
  root.DragonSwordData = DataAsset::Load<DragonSwordData>("DragonSwordData");
  root.TimeManager = object->Add<TimeManager>();
  root.TimeManager->NowTime = SeedPlayer::Played;
  root.HttpRequest = Object::Make("HttpRequest")->Add<HttpRequest>();
  root.RemoteData = Held<RemoteData>::Make();
  root.GameData = Held<GameData>::Make(root.DeviceLanguage);
  const Task<> loading = root.GameData->LoadAllData(int(root.TransformationData->DataList.size()));
  while (!loading.IsDone()) Tasks::Pump();
  return root;
}

SeedPlayer Play(Root& root, std::string player, std::string nickname, int progress, int variety) {
  root.UserData = Held<UserData>::Make();
  UserData& user = *root.UserData;
  user.DataInit = true;
  user.SetAccountInfo(UserData::AccountInfoType::NickName, nickname);
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  root.AddInitialCard();
  root.AddInitialCustom();
  GrowHero(root, progress, variety);
  return {.player = std::move(player), .nickname = std::move(nickname)};
}

void AddDocument(SeedPlayer& seed, UserData& user, UserData::DataType type) {
  const std::string_view table = UserData::GetSaveTable(type);
  if (table.empty()) return;
  std::string document = user.GetSaveData(type);
  if (type == UserData::DataType::Property) document = fmt::format(R"({{"{}":{}}})", ProfileKey, document);
  seed.documents.emplace(table, std::move(document));
}

void AddDecks(SeedPlayer& seed, Root& root) {
  const UserData& user = *root.UserData;
  HttpRequest& http = *root.HttpRequest;
  auto transport = std::make_unique<ScriptedTransport>();
  const std::vector<HttpCall>& calls = transport->Calls;
  http.Transport = std::move(transport);
  for (const auto send : {&HttpRequest::UpdateStageDeck, &HttpRequest::UpdateKillDeck, &HttpRequest::UpdatePVPDeck,
                          &HttpRequest::UpdateWorldBossDeck, &HttpRequest::UpdateWorldBossDeck2})
    (http.*send)(user.HeroSkillList, user.CoworkerList, user.CurrDragonIdx, nullptr);
  http.UpdateTowerDeck();
  for (const HttpCall& call : calls) {
    decltype(seed.decks) sent;
    ReadJson(Json(call.body.value()), sent);
    seed.decks.merge(sent);
  }
  http.StopAllRoutines();
}

SeedPlayer MakeRival(Root& root, int number) {
  // From the first hour to the sixtieth day, closer together at the beginning, where heroes grow fast. The mix by 37
  // keeps neighbours in the list from being neighbours in strength.
  const double strength = double(number * 37 % nicknames.size() + 1) / nicknames.size();
  const std::string nickname = nicknames.at(number);
  SeedPlayer seed = Play(root, "rival-" + nickname, nickname, 20 + int(580 * std::pow(strength, 1.7)), number);
  UserData& user = *root.UserData;
  seed.isRival = true;
  AddDocument(seed, user, UserData::DataType::Property);
  AddDecks(seed, root);
  const double worldBossDamage = std::floor(root.GetHeroAtk() * Random::Between(1600, 2100));
  seed.scores = {{"herowar", std::floor(1800 * strength)}, {"stage", user.MaxStage},
                 {"battlepower", double(user.KillCount)},  {"infinity_tower", std::max(user.BestTowerFloor, 1)},
                 {"consume", std::floor(5000 * strength)}, {"worldboss2", worldBossDamage}};
  // Only the weaker ones have fought today, so that the server's gauge leaves room for the player.
  if (strength <= 0.2) seed.scores["worldboss"] = worldBossDamage;
  return seed;
}

// The quests of earlier days are done and claimed. Those of today are done but not claimed, except for AllClear, which
// is open.
void FinishWeeklyQuests(Root& root, int today) {
  UserData& user = *root.UserData;
  user.WeeklyQuestDay = std::min(today, 7);
  for (const WeeklyQuestData& row : root.GameData->TableDataDic<WeeklyQuestData>()) {
    WeeklyQuest& quest = user.WeeklyQuestDic.at(row.ID);
    quest.GetReward = row.Day < today;
    if (quest.GetReward || (row.Day == today && row.QuestType != WeeklyQuestType::AllClear))
      quest.Progress = row.Destination;
  }
}

// The gifts of the chapters and passes have been claimed, too.
void TakeGifts(Root& root) {
  UserData& user = *root.UserData;
  for (const NewMapQuestData& chapter : root.GameData->TableDataDic<NewMapQuestData>()) {
    if (chapter.Destination > user.MaxStage) break;
    user.NewMapQuestDone.at(chapter.ID) = user.NewMapQuest.at(chapter.ID).Reward = 1;
    root.AddCustomizeItems(chapter.CustomRewardID);
  }
  for (const Item pass : {Item::StagePass, Item::LevelPass, Item::BoxPass, Item::SkillPass, Item::CoworkerPass}) {
    const RewardTrack& track = RewardTrack::Of(pass);
    for (const RewardTrackData* step : track.Rows())
      if (track.IsReached(step->ID)) user.*track.Claimed = step->ID;
  }
  root.UpdatePlayerStat();
}

SeedPlayer MakeReadyAccount(Root& root, std::string player, std::string nickname, int progress, int age) {
  SeedPlayer seed = Play(root, std::move(player), std::move(nickname), progress, 2);
  UserData& user = *root.UserData;
  user.AccountInitTime = std::to_string(SeedPlayer::Played - age);
  user.LastDate = user.LastPlayTime = user.OfflineTime = std::to_string(SeedPlayer::Played);
  FinishWeeklyQuests(root, 1 + age / (24 * hour));
  TakeGifts(root);
  for (const UserData::DataType type : AllTopics) AddDocument(seed, user, type);
  for (const auto& [name, code] : NamesOf(Item{}).All()) seed.assets[code] = user.GetAsset(Item(code));
  return seed;
}

}  // namespace

int main() {
  // The tables of the build count, not those that a game on this machine has fetched.
  Files::SetDataFolder(ContentFiles::Folder());
  Random::Seed(1);
  World world;
  Root& root = MakeRoot();
  std::vector<SeedPlayer> players;
  for (int number = 0; number < int(nicknames.size()); ++number) players.push_back(MakeRival(root, number));
  players.push_back(MakeReadyAccount(root, "ready-hour", "Newcomer", 57, hour));
  players.push_back(MakeReadyAccount(root, "ready-month", "Veteran", 397, month));
  return Files::Write(ContentFiles::Folder() / SeedPlayer::File, ToJsonText(players)) ? 0 : 1;
}
