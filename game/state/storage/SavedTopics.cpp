#include "game/state/storage/SavedTopics.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/SettingKeys.h"
#include "engine/base/Settings.h"
#include "engine/net/ThisMachine.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

constexpr std::string_view Prefix = "SavedTopics";

// Account numbers repeat from server to server, so the key has the server's address. A server on this machine may have
// another port each time, and goes without.
std::string NameOfServer() {
  const std::string& address = Root::Instance()->HttpRequest->URL;
  return IsThisMachine(address) ? "" : "/" + address;
}

std::string NameOnAnyServer(const UserData& state) {
  return fmt::format("/{}/{}", state.GetAccountInfo(UserData::AccountInfoType::AccountID),
                     state.GetAccountInfo(UserData::AccountInfoType::Channel));
}

int KnownOnAnyServer(const std::string& account) {
  int known = 0;
  for (const std::string& key : SettingKeys())
    if (key.starts_with(Prefix) && key.ends_with(account)) known |= Settings::GetInt(key);
  return known;
}

constexpr int BitOf(DataType topic) {
  return 1 << int(topic);
}

Json DocumentOf(const Json& tables, DataType topic) {
  const Json document = ServerJson(tables[UserData::GetSaveTable(topic)]);
  return topic == DataType::Property ? ServerJson(document[ProfileKey]) : document;
}

// Runes, jewels and the topics that are lists may run empty; the other documents never do.
bool IsThere(DataType topic, const Json& document) {
  const bool mayBeEmpty = topic == DataType::DragonSwordRune || topic == DataType::Jewel;
  return !document.IsNull() && (mayBeEmpty || !document.IsObject() || !document.Members().empty());
}

int TopicsIn(const Json& tables) {
  int topics = 0;
  for (const DataType topic : AllTopics)
    if (!UserData::GetSaveTable(topic).empty() && IsThere(topic, DocumentOf(tables, topic))) topics |= BitOf(topic);
  return topics;
}

// The server may list a new player's assets, too.
bool HasEarned(const UserData& state) {
  const UserData newPlayer(state.Tables);
  return std::ranges::any_of(state.KnownAssets, [&](Item asset) {
    const std::int64_t amount = state.GetAsset(asset);
    return amount != 0 && amount != newPlayer.GetAsset(asset);
  });
}

}  // namespace

std::string NameOfAccount(const UserData& state) {
  return fmt::format("{}/{}", NameOfServer(), state.GetAccountInfo(UserData::AccountInfoType::AccountID));
}

SavedTopics::SavedTopics(UserData& state)
    : state(state),
      key(fmt::format("{}{}{}", Prefix, NameOfServer(), NameOnAnyServer(state))),
      known(Settings::GetInt(key)) {}

bool SavedTopics::AreAllIn(const Json& tables) const {
  // Whoever has cleared a section or earned something must have a profile, also on a device that has never seen the
  // account. On a device that knows it, earned assets prove nothing: a new player may have been stopped between the
  // first two uploads.
  const bool hasProgress = (!Settings::Has(key) && HasEarned(state)) ||
                           ServerNumber<int>(DocumentOf(tables, DataType::UserInfo)["MaxStage"], 0) > 0;
  // A server may have moved: until this one has shown the account, it is expected to have what any other had.
  const int seen = Settings::Has(key) ? known : KnownOnAnyServer(NameOnAnyServer(state));
  const int expected = seen | (hasProgress ? BitOf(DataType::Property) : 0);
  return (expected & ~TopicsIn(tables)) == 0;
}

void SavedTopics::RememberLoaded(const Json& tables) {
  Store(TopicsIn(tables));
}

void SavedTopics::RememberNew() {
  // A server that leaves out topics may as well have left the account out of its list.
  if (!Settings::Has(key)) Store(0);
}

std::vector<DataType> SavedTopics::Filled(std::vector<DataType> topics) const {
  std::erase_if(topics, [this](DataType topic) {
    return UserData::GetSaveTable(topic).empty() || (!(known & BitOf(topic)) && state.GetSaveData(topic) == "{}");
  });
  return topics;
}

void SavedTopics::RememberUploaded(const std::vector<DataType>& topics) {
  int all = known;
  for (const DataType topic : topics) all |= BitOf(topic);
  Store(all);
}

void SavedTopics::Forget() {
  known = 0;
  Settings::Delete(key);
  Settings::Flush();
}

void SavedTopics::Store(int newTopics) {
  if (newTopics == known && Settings::Has(key)) return;
  known = newTopics;
  Settings::SetInt(key, known);
  Settings::Flush();
}

}  // namespace kestrune
