#include "game/state/storage/SavedTopics.h"

#include <fmt/format.h>

#include "engine/base/Settings.h"
#include "game/net/ServerValue.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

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

}  // namespace

SavedTopics::SavedTopics(UserData& state)
    : state(state),
      key(fmt::format("SavedTopics/{}/{}", state.GetAccountInfo(UserData::AccountInfoType::AccountID),
                      state.GetAccountInfo(UserData::AccountInfoType::Channel))),
      known(Settings::GetInt(key)) {}

bool SavedTopics::AreAllIn(const Json& tables) const {
  // This also holds on a device that has never seen the account: whoever has cleared a section has a profile.
  const bool hasProgress = ServerNumber<int>(DocumentOf(tables, DataType::UserInfo)["MaxStage"], 0) > 0;
  const int expected = known | (hasProgress ? BitOf(DataType::Property) : 0);
  return (expected & ~TopicsIn(tables)) == 0;
}

void SavedTopics::RememberLoaded(const Json& tables) {
  Store(TopicsIn(tables));
}

void SavedTopics::RememberUploaded(const std::vector<DataType>& topics) {
  int all = known;
  for (const DataType topic : topics)
    if (!(all & BitOf(topic)) && !UserData::GetSaveTable(topic).empty() && state.GetSaveData(topic) != "{}")
      all |= BitOf(topic);
  Store(all);
}

void SavedTopics::Forget() {
  Store(0);
}

void SavedTopics::Store(int newTopics) {
  if (newTopics == known) return;
  known = newTopics;
  known ? Settings::SetInt(key, known) : Settings::Delete(key);
  Settings::Flush();
}

}  // namespace kestrune
