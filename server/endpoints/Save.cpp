/*
 * Stores a player's progress as one JSON document per table and account, and hands it back as the
 * same text. The array tables fixes which names exist and which kind of JSON each must hold; Load
 * and Save both go through it, and Save checks a document before writing it. Assets are kept apart
 * as one amount per code. Logs are checked for form and not stored.
 */
#include <algorithm>
#include <array>

#include "game/data/Item.h"
#include "server/Call.h"
#include "server/Database.h"
#include "server/Router.h"
#include "server/endpoints/Endpoints.h"

namespace kestrune {
namespace {

constexpr std::string_view profileTable = "player_data", profileKey = "Pimbrook";

struct Table {
  std::string_view name;
  Json::Kind kind;
};

// The size must match the rows: too few would still compile and leave an entry with an empty name,
// which FindTable would then accept.
constexpr std::array<Table, 29> tables = {{
    {profileTable, Json::Kind::Object},
    {"gear", Json::Kind::Object},
    {"Quibol_collect", Json::Kind::Object},
    {"skill_collect", Json::Kind::Object},
    {"vehicle", Json::Kind::List},
    {"quest", Json::Kind::Object},
    {"seven_days", Json::Kind::Object},
    {"costume", Json::Kind::Object},
    {"contents_open", Json::Kind::Object},
    {"rune", Json::Kind::Object},
    {"gem", Json::Kind::Object},
    {"castle_farm", Json::Kind::Object},
    {"castle_lab", Json::Kind::Object},
    {"castle_shrine", Json::Kind::Object},
    {"store", Json::Kind::Object},
    {"hunting", Json::Kind::List},
    {"block", Json::Kind::Object},
    {"castle_ruins", Json::Kind::Object},
    {"castle_house", Json::Kind::Object},
    {"treasurebox_levelup", Json::Kind::Object},
    {"unit", Json::Kind::Object},
    {"asset_consume", Json::Kind::Object},
    {"dice_board", Json::Kind::List},
    {"wing", Json::Kind::Object},
    {"arena", Json::Kind::List},
    {"godweapon", Json::Kind::Object},
    {"levelup", Json::Kind::Object},
    {"player_battle", Json::Kind::Object},
    {"skill_battle", Json::Kind::Object},
}};

// The reference points into the constant array, so it stays valid for the whole run.
const Table& FindTable(const std::string& name) {
  const auto table = std::ranges::find(tables, name, &Table::name);
  if (table == tables.end()) Call::Refuse("save table " + name);
  return *table;
}

// Other tables are checked for their kind alone. The profile must also hold three numbers and an
// EquippedList, whose own kind is not looked at.
void CheckDocument(const Table& table, const Json& document) {
  bool sound = document.GetKind() == table.kind;
  if (table.name == profileTable) {
    const Json& profile = document[profileKey];
    for (const char* key : {"PlayerLevel", "Exp", "CurrentStage"}) sound = sound && profile[key].IsNumber();
    sound = sound && profile.Find("EquippedList");
  }
  if (!sound) Call::Refuse(table.name);
}

void Load(Call& call) {
  // An account without any document gets null as the whole reply, which differs from an object
  // whose single tables are null.
  if (!call.database.SelectFirst<int>("SELECT 1 FROM documents WHERE account_id = ?", call.account)) {
    call.data.Null();
    return;
  }
  call.data.BeginObject();
  for (const Json& name : call.List("savedata")) {
    const auto document = call.database.SelectFirst<std::string>(
        "SELECT body FROM documents WHERE account_id = ? AND name = ?", call.account, FindTable(name.AsText()).name);
    // The stored text is already JSON and goes out unparsed. A known table that was never saved
    // becomes null; an unknown name is refused by FindTable.
    call.data.Key(name.AsText()).Raw(document ? std::get<0>(*document) : "null");
  }
  call.data.EndObject();
}

void Save(Call& call) {
  for (const Json& entry : call.List("savedata")) {
    const Table& table = FindTable(entry["type"].AsText());
    CheckDocument(table, entry["data"]);
    // Replaces the sent tables one by one; those that the request does not name keep their
    // contents.
    call.database.Run("INSERT OR REPLACE INTO documents VALUES (?, ?, ?)", call.account, table.name,
                      entry["data"].Write());
  }
}

bool IsAssetCode(int code) {
  return !NameOf(Item(code)).empty();
}

void SaveAssets(Call& call) {
  for (const Json& asset : call.List("assets")) {
    const auto code = asset["index"].ToNumber<int>();
    const auto amount = asset["value"].ToNumber<std::int64_t>();
    // The first test must precede the reading of the code. The last one asks whether there is a
    // number at all, so an amount of 0 is accepted and stored.
    if (!code || !IsAssetCode(*code) || !amount) Call::Refuse("assets");
    call.database.Run("INSERT OR REPLACE INTO assets VALUES (?, ?, ?)", call.account, *code, *amount);
  }
}

// Logs are for the operators' statistics; here only their form matters.
void CheckLog(Call& call) {
  constexpr int types = 15;
  // The log may come bare or as the single entry of a list.
  const Json& log = call.body.Items().size() == 1 ? call.body.Items()[0] : call.body;
  // A missing or unreadable type becomes -1 and is refused below, as is 15; 0 to 14 pass.
  const int type = log["type"].AsNumber<int>(-1);
  if (log["log"].Members().size() != 1 || !log["log_time"].ToNumber<std::int64_t>() || type < 0 || type >= types)
    Call::Refuse("log");
}

void LoadProfiles(Call& call) {
  call.data.BeginList();
  // The accounts are the requested ones, not the caller's. The reply keeps their order and gives
  // null for one without a profile, so each request has its entry.
  for (const int account : call.Numbers("account_id_arr")) {
    const auto profile = call.database.SelectFirst<std::string>(
        "SELECT body FROM documents WHERE account_id = ? AND name = ?", account, profileTable);
    call.data.BeginObject().Member("account_id", account);
    call.data.Key("player_data").Raw(profile ? std::get<0>(*profile) : "null").EndObject();
  }
  call.data.EndList();
}

}  // namespace

void AddSaveEndpoints(Router& router) {
  router.Add("/user/get/savedata", Load);
  router.Add("/user/update/savedata", Save);
  router.Add("/user/update_assets", SaveAssets);
  router.Add("/user/update/gamelog", CheckLog);
  router.Add("/user/get/player_data", LoadProfiles);
}

}  // namespace kestrune
