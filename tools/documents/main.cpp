/*
 * Starts the game, fills its UserData from a server's database or leaves it as that of a new
 * player, and prints the topics asked for. Load writes into the same state that main takes from
 * the running game, and Print then reads the saved form back from it. Errors travel as exceptions
 * to the end of main, which prints them and returns 1.
 */
#include <fmt/core.h>

#include <ctime>

#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/documents/Topics.h"
#include "harness/RunningGame.h"
#include "server/Database.h"
#include "server/seed/Seed.h"

// Prints a player's documents as the game would save them after loading them: "documents new" those of a new player,
// "documents ready-month Farm" one topic, "documents Newcomer all kestrune-server.db" what that server holds.

using namespace kestrune;

namespace {

// By player id or nickname.
void Load(UserData& state, const std::string& player, const std::string& file) {
  // An empty name skips this check and goes to Database as it is.
  if (!file.empty() && !Files::Exists(file)) throw std::runtime_error("There is no " + file);
  Database database(file);
  SeedDatabase(database, std::time(nullptr));
  // The word may match the id of one account and the nickname of another; the account that logged
  // in last wins.
  const auto account = database.SelectFirst<int, std::string>(
      "SELECT id, nickname FROM accounts WHERE ? IN (player_id, nickname) ORDER BY last_login DESC", player);
  if (!account) throw std::runtime_error("There is no player " + player);
  const auto& [id, nickname] = *account;
  const auto gather = [&](const char* query) { return Json(database.SelectValue<std::string>(query, id)); };
  state.SetAccountInfo(UserData::AccountInfoType::NickName, nickname);
  state.LoadUserItemDataFromServer(
      gather("SELECT json_group_array(json_object('index', code, 'value', amount)) FROM assets WHERE account_id = ?"));
  state.LoadSaveData(gather("SELECT json_group_object(name, body) FROM documents WHERE account_id = ?"));
  // A failed load shows only in DataInit, so it becomes an exception here, before Print can show a
  // half-filled state.
  if (!state.DataInit) throw std::runtime_error(state.LoadError);
}

void Print(UserData& state, UserData::DataType topic) {
  const Json document = Json::Parse(state.GetSaveData(topic)).value();
  fmt::print("{} {}\n", NameOf(topic), UserData::GetSaveTable(topic));
  // There is no test for list or object: both loops run over whatever the document holds.
  for (const Json& item : document.Items()) fmt::print("  {}\n", item.Write());
  for (const auto& [key, value] : document.Members())
    fmt::print("  {:<28} {}\n", key, value.IsText() ? "'" + value.AsText() + "'" : value.Write());
}

}  // namespace

int main(int argc, char** argv) try {
  const std::string player = argc > 1 ? argv[1] : "", only = argc > 2 ? argv[2] : "all";
  // Tested before the game starts, so that a mistyped topic ends at once with the usage.
  if (player.empty() || player.starts_with("-") || (only != "all" && !ParseEnum<UserData::DataType>(only)))
    throw std::runtime_error("usage: documents new|PLAYER [all|TOPIC] [DATABASE]");
  Device::WorkUnseen();
  World world;
  UserData& state = *RunningGame::Start()->UserData;
  if (player != "new") Load(state, player, argc > 3 ? argv[3] : "");
  for (const UserData::DataType topic : AllTopics)
    if (only == "all" || only == NameOf(topic)) Print(state, topic);
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
