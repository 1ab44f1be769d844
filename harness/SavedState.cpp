#include "harness/SavedState.h"

#include "game/state/documents/Topics.h"
#include "harness/SaveMarkCheck.h"
#include "server/Database.h"

namespace kestrune {

std::unique_ptr<UserData> LoadSavedState(const UserData& played, Database& serverData) {
  const std::string account = played.GetAccountInfo(UserData::AccountInfoType::AccountID);
  const auto gather = [&](const char* query) { return Json(serverData.SelectValue<std::string>(query, account)); };
  auto state = std::make_unique<UserData>(played.Tables);
  state->AccountInfoDic = played.AccountInfoDic;
  state->LoadUserItemDataFromServer(
      gather("SELECT json_group_array(json_object('index', code, 'value', amount)) FROM assets WHERE account_id = ?"));
  state->LoadSaveData(gather("SELECT json_group_object(name, body) FROM documents WHERE account_id = ?"));
  return state;
}

StateMoment::StateMoment(UserData& state) {
  for (const UserData::DataType topic : AllTopics)
    documents.push_back(topic == UserData::DataType::Account ? "" : state.GetSaveData(topic));
}

std::vector<std::string> StateMoment::Changes(const StateMoment& other) const {
  std::vector<std::string> changes;
  for (std::size_t i = 0; i < documents.size(); ++i) {
    if (documents[i] == other.documents[i]) continue;
    const std::string keys = SaveMarkCheck::Difference(AllTopics[i], documents[i], other.documents[i]);
    for (std::size_t start = 0, end = 0; start < keys.size(); start = end + 1) {
      end = std::min(keys.find(' ', start), keys.size());
      if (end > start) changes.push_back(keys.substr(start, end - start));
    }
  }
  return changes;
}

}  // namespace kestrune
