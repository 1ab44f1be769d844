#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/hud/HUD.h"
#include "game/rules/Dungeon.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "harness/AutoPlayer.h"
#include "harness/BootedGame.h"
#include "harness/EventClock.h"
#include "harness/RunningGame.h"
#include "harness/TemporaryFolder.h"
#include "harness/UploadCheck.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// clang-format off
constexpr const char* ExpectedResults[] = {
    "offline reward", "mail", "daily quests", "seven-day quests", "chapters", "passes", "funds", "free rubies",
    "roulette", "roulette missions", "spend event", "event shop",
    "free shop goods", "daily shop", "costume shop", "jewel boxes", "rune boxes",
    "skill summon", "companion summon", "relic summon", "skill upgrade", "companion upgrade", "relic upgrade",
    "training", "wardrobe", "boxes", "equipping", "selling", "slot level", "jewels",
    "dragon level", "dragon training", "sword", "runes", "rune grade", "rune fusion",
    "dungeon 1", "dungeon 2", "dungeon 3", "dungeon 4", "dungeon 5", "dungeon ad", "sweep",
    "lumberyard", "lab", "sowing", "harvest", "animals", "temple", "trip", "fishing", "cooking", "town party", "dish",
    "guild", "donation", "guild boss", "guild dungeon", "guild shop",
    "world boss", "tower", "tower shop", "arena", "arena shop"};
// clang-format on

// What a day's play would have brought, and the last ticket for each fight.
void FillPockets() {
  Root& root = *Root::Instance();
  UserData& user = *root.UserData;
  for (const auto& [item, count] : {std::pair{Item::RouletteCoin, 10},
                                    {Item::EventCoin, 3000},
                                    {Item::PVPCoin, 100},
                                    {Item::TowerCoin, 300},
                                    {Item::CostumeTicket, 1000},
                                    {Item::DragonSkin, 100000},
                                    {Item::TrainingCoin, 100000},
                                    {Item::DragonPie, 10000},
                                    {Item::EquipmentDia, 500},
                                    {Item::DragonTear, 5000}})
    root.AddRewardByID(item, count, Contents::NONE);
  for (const DragonSwordRuneData& rune : root.GameData->TableDataDic<DragonSwordRuneData>())
    if (rune.Grade == 4)
      for (int copy = 0; copy < 3; ++copy) root.AddDragonSwordRune(rune.ID);
  root.AddPVPTicket(1 - user.PVPTicket, Contents::NONE);
  for (int index = 0; index < Dungeon::Count; ++index) Dungeon(index).AddTickets(1 - Dungeon(index).Tickets());
  SaveManager::SetValue(user.FishingTicket, 1, UserData::DataType::Fishing);
  SaveManager::SetValue(user.Ingredients, std::vector(user.Ingredients.size(), 100), UserData::DataType::Cook);
  // A piece to put on, and gifts to claim.
  SaveManager::SetListIdx(user.EquippedList, 1, -1, UserData::DataType::Property);
  SaveManager::SetValue(user.WeeklyQuestDic.begin()->second.GetReward, false, UserData::DataType::WeeklyQuest);
  SaveManager::SetValue(user.NewMapQuest.at(3).Reward, 0, UserData::DataType::Quest);
  SaveManager::SetValue(user.LevelPassReward, 0, UserData::DataType::UserInfo);
  root.HUD->CheckPassNotice();
  for (const DailyQuestType goal : {DailyQuestType::OpenBox, DailyQuestType::KillEnemy})
    root.AddDailyQuestProgress(goal, 1000);
  for (const RouletteQuestType goal : {RouletteQuestType::OpenBox, RouletteQuestType::KillEnemy})
    root.AddRouletteQuestProgress(goal, 1000);
}

}  // namespace

// The automatic player does each of its errands once, and nothing is ever saved by half.
WALK(Errands) {
  const TemporaryFolder folder;
  const std::string file = folder.Path / "errands.db";
  BootedGame game({.dataFile = file, .clock = [] { return RunningGame::StartTime + UntilAnEventStarts; }});
  game.Server.Control().SetClockOffset(3 * 3600);
  co_await game.Play("ready-month");
  FillPockets();
  UploadCheck uploads(game.Server.Control(), file);
  AutoPlayer player;
  player.Log.OnFailure = [&](const std::string& failure) {
    Log::Error("An errand fails: {}", failure);
    tour.Picture("failure");
  };
  co_await player.RunErrands();
  // The boxes have been opened meanwhile.
  co_await player.RunErrands("equipment");
  for (const char* content : ExpectedResults)
    if (!player.Log.Used.contains(content)) Log::Error("The round of errands has no result of: {}", content);
  if (uploads.Accepted < 100) Log::Error("The round has only {} uploads", uploads.Accepted);
  tour.Picture("after the round");
}

}  // namespace kestrune
