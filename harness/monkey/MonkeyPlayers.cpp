#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Settings.h"
#include "game/app/Root.h"
#include "game/state/SaveManager.h"
#include "game/state/documents/Topics.h"
#include "harness/monkey/Monkey.h"
#include "server/seed/Hero.h"

namespace kestrune {

namespace {

struct PlayerKind {
  std::string_view name;
  // Empty for a device that has never run the game.
  std::string_view playerId{};
  bool isRich = false;
  // Above 0, the player is grown anew to a progress in this range.
  int leastProgress = 0, mostProgress = 0;
};
constexpr PlayerKind Players[] = {
    {.name = "rich month", .playerId = "ready-month", .isRich = true},
    {.name = "new"},
    {.name = "month", .playerId = "ready-month"},
    {.name = "hour", .playerId = "ready-hour"},
    {.name = "early", .playerId = "ready-hour", .isRich = true, .leastProgress = 2, .mostProgress = 60},
    {.name = "middle", .playerId = "ready-hour", .isRich = true, .leastProgress = 60, .mostProgress = 250},
    {.name = "late", .playerId = "ready-hour", .isRich = true, .leastProgress = 250, .mostProgress = 495},
    {.name = "rich new", .playerId = "ready-fresh", .isRich = true},
    {.name = "last stage", .playerId = "ready-hour", .isRich = true, .leastProgress = 497, .mostProgress = 499},
};

void MakeRich(Database& serverData, std::string_view playerId) {
  const auto give = [&](Item asset) {
    const std::int64_t amount = asset == Item::Gold ? 1'000'000'000'000 : asset == Item::Dia ? 10'000'000 : 50'000;
    serverData.Run("INSERT OR REPLACE INTO assets SELECT id, ?, ? FROM accounts WHERE player_id = ?", int(asset),
                   amount, playerId);
  };
#define ASSET(Grant, Name, Field, Type, Start) give(Item::Name);
  CURRENCIES(ASSET)
#undef ASSET
}

// Of the server's last guild, which has the highest level.
void MakeMember(Database& serverData, std::string_view playerId, bool isMaster) {
  const int guild = serverData.SelectValue<int>("SELECT MAX(id) FROM guilds");
  if (isMaster) serverData.Run("UPDATE accounts SET guild_type = 2 WHERE guild_id = ?", guild);
  serverData.Run("UPDATE accounts SET guild_id = ?, guild_type = ? WHERE player_id = ?", guild, isMaster ? 1 : 2,
                 playerId);
}

// Logs in, puts a state of that progress in the place of the loaded one, and saves it.
void Grow(Phone& phone, int progress, int variety) {
  phone.Start(0, 1);
  while (phone.IsRunning() && !BootedGame::IsIn("Stage")) phone.Step();
  Root& root = *Root::Instance();
  const Held<UserData> loaded = std::exchange(root.UserData, Held<UserData>::Make());
  root.UserData->AccountInfoDic = loaded->AccountInfoDic;
  root.UserData->SetSaveData(UserData::DataType::Time,
                             Json::Parse(loaded->GetSaveData(UserData::DataType::Time)).value());
  root.UserData->DataInit = true;
  root.AddInitialCard();
  root.AddInitialCustom();
  GrowHero(root, progress, variety);
  // What takes days to gather.
  std::ranges::fill(root.UserData->Dishes, variety % 3);
  std::ranges::fill(root.UserData->Ingredients, 50);
  for (auto& [rune, count] : root.UserData->DragonSwordRuneDict) count += 20;
  if (!root.UserData->DragonSwordRuneDict.empty())
    for (FusionRune& rune : root.UserData->FusionRunes) rune.LV = variety % 2;
  for (const UserData::DataType topic : AllTopics) SaveManager::AddChangedDataType(topic);
  root.SaveManger->Save(true);
  phone.Kill();
}

}  // namespace

void Monkey::PreparePlayer(unsigned seed) {
  const PlayerKind& player = Players[seed % std::size(Players)];
  const int progress = Between(player.leastProgress, player.mostProgress);
  journal.Note(fmt::format("seed {} plays as: {} {}", seed, player.name, progress > 0 ? std::to_string(progress) : ""));
  journal.Count("player", std::string(player.name));
  if (player.playerId.empty()) return;
  BootedGame::AcceptTerms();
  BootedGame::SaveAccount(player.playerId, player.playerId == "ready-fresh" ? -1 : 1);
  if (progress > 0) Grow(phone, progress, Between(0, 11));
  if (player.isRich) MakeRich(phone.ServerData(), player.playerId);
  // Marks the account as new on this device. Otherwise riches without a profile would count as an incomplete load.
  if (player.playerId == "ready-fresh") {
    const auto account = phone.ServerData().SelectValue<int>("SELECT id FROM accounts WHERE player_id = 'ready-fresh'");
    Settings::SetInt(fmt::format("SavedTopics/{}/-1", account), 0);
    Settings::Flush();
  }
  if ((player.playerId == "ready-month" || progress > 100) && Chance(70))
    MakeMember(phone.ServerData(), player.playerId, Chance(50));
}

}  // namespace kestrune
