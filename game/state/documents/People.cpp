#include "game/state/documents/JsonForms.h"
#include "game/state/documents/Topics.h"

namespace kestrune {

void VisitMembers(RecordOf<UserData::BlockChatUserList> auto& user, auto visit) {
  visit("accountID", user.accountID);
  visit("nickName", user.nickName);
  visit("level", user.level);
  visit("heroClass", user.heroClass);
}

namespace {

// Each value of a fight stands twice: in the list "Data", and by its name.
void VisitValues(auto& fight, auto visit) {
  visit("AccID", fight.AccID);
  visit("Lv", fight.Lv);
  visit("Name", fight.Name);
  visit("Power", fight.Power);
  visit("Win", fight.Win);
  visit("ProfileIcon", fight.ProfileIcon);
  visit("Rank", fight.Rank);
  visit("Time", fight.Time);
}

}  // namespace

static void WriteJson(JsonWriter& json, const PVPRecord& fight) {
  json.BeginObject().Key("Data").BeginList();
  VisitValues(fight, [&](std::string_view, const auto& value) { json.Value(value); });
  json.EndList();
  VisitValues(fight, [&](std::string_view name, const auto& value) { json.Member(name, value); });
  json.EndObject();
}

static void ReadJson(const Json& json, PVPRecord& fight) {
  if (!json.IsObject()) throw DocumentError("a record is expected");
  const std::vector<Json>& listed = json["Data"].Items();
  std::size_t place = 0;
  VisitValues(fight, [&](std::string_view name, auto& value) {
    const Json& stored = !json.Find(name) && place < listed.size() ? listed[place] : json[name];
    if (!stored.IsNull()) ReadJson(stored, value);
    ++place;
  });
}

void GetSaveBlockedUser(UserData& state, JsonWriter& json) {
  WriteJson(json, state.BlockedUserList);
}

void SetBlockedUserData(UserData& state, const Json& document) {
  ReadJson(document, state.BlockedUserList);
}

void GetSavePVPRecords(UserData& state, JsonWriter& json) {
  WriteJson(json, state.PVPRecords);
}

void SetPVPRecordData(UserData& state, const Json& document) {
  ReadJson(document, state.PVPRecords);
}

void GetSaveAccountDic(UserData& state, JsonWriter& json) {
  auto record = state.AccountInfoDic;
  if (!state.ChosenChannel.empty()) record[UserData::AccountInfoType::Channel] = state.ChosenChannel;
  WriteJson(json, record);
}

void SetAccountData(UserData& state, const Json& document) {
  ReadJson(document, state.AccountInfoDic);
  state.AccountInfoDic.try_emplace(UserData::AccountInfoType::LoginType, "guest");
}

}  // namespace kestrune
