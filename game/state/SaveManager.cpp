#include "game/state/SaveManager.h"

#include "game/net/HttpRequest.h"
#include "game/state/PlayedRoot.h"
#include "game/state/storage/SavedTopics.h"

namespace kestrune {

REGISTER(SaveManager);

constexpr int AccountNotSavedText = 100903;

void SaveManager::AddChangedDataType(DataType type) {
  // Assets travel by their codes, and the account never leaves the device.
  if (type == DataType::Item || type == DataType::Account) return;
  if (const Root* root = PlayedRoot(); root && root->SaveManger) root->SaveManger->ChangedDataTypes.Add(type);
}

void SaveManager::AddChangedAssetType(Item type) {
  const Root* root = PlayedRoot();
  if (!root || !root->SaveManger || !IsLoaded(*root)) return;
  root->SaveManger->ChangedAssetTypes.Add(type);
  // The topic Time brings the assets, too, in one upload with what they have paid for.
  AddChangedDataType(DataType::Time);
}

void SaveManager::ClearChangedAssetType() {
  if (IsLoaded(*Root::Instance())) ChangedAssetTypes.Clear();
}

void SaveManager::Save(bool isSync) {
  Root& root = *Root::Instance();
  root.SaveVersionData();
  SaveAccount();
  ResetSavetime();
  if (!IsLoaded(root)) return;
  if (!root.serverData) return SaveLocally();
  const bool hadToWait = !root.UserData->BringsAssets;
  SaveAsset(isSync);
  holdsCaller = isSync;
  SaveDatas(isSync);
  holdsCaller = false;
  if (!isSync || !hadToWait || !root.UserData->BringsAssets) return;
  // The list of the assets had to wait for the documents, and follows now. Once the server has accepted it, the
  // documents say that it counts again.
  SaveAsset(true);
  if (ChangedAssetTypes.IsEmpty()) SaveDatas(true);
}

void SaveManager::SaveSoon() {
  const Root* root = PlayedRoot();
  if (!root || !root->SaveManger || !IsLoaded(*root)) return;
  SaveManager& saves = *root->SaveManger;
  if (saves.soon.IsDone()) saves.soon = saves.StartRoutine(saves.SaveAtEndOfFrame());
}

Routine SaveManager::SaveAtEndOfFrame() {
  co_await EndOfFrame{};
  if (ChangedDataTypes.Now() != savedUpTo) Save();
}

void SaveManager::SaveAccount() {
  const Root& root = *Root::Instance();
  if (!root.UserData || !root.UserData->AccountInfoInit || root.UserData->SaveAccountData()) return;
  if (!std::exchange(hasWarnedOfAccount, true)) root.HttpRequest->Dialogs->ShowMessage(AccountNotSavedText, {});
}

void SaveManager::SaveAsset(bool isSync) {
  // While the server's list counts, new amounts in it would count without the documents that belong to them.
  if (!Root::Instance()->UserData->BringsAssets) return;
  const auto accepted = [this, moment = ChangedAssetTypes.Now()] { ChangedAssetTypes.ClearUpTo(moment); };
  HttpRequest& server = *Root::Instance()->HttpRequest;
  // Even an empty list ends an upload under way, which could otherwise bring later amounts once the list counts.
  if (isSync) return server.UpdateAssetDataSynchronously(accepted, ChangedAssetTypes.List());
  if (!ChangedAssetTypes.IsEmpty()) server.UpdateAssetData(accepted, ChangedAssetTypes.List(), false);
}

void SaveManager::SaveDatas(bool isSync, std::function<void()> callback) {
  const Held<UserData> state = Root::Instance()->UserData;
  // Nothing changes while the caller is held, so the list has just what these documents bring.
  state->AreAssetsListed = isSync && ChangedAssetTypes.IsEmpty();
  if (state->AreAssetsListed && std::exchange(state->BringsAssets, false)) AddChangedDataType(DataType::Time);
  // Each save brings the topic that counts the saves.
  if (!ChangedDataTypes.IsEmpty()) AddChangedDataType(DataType::Time);
  savedUpTo = ChangedDataTypes.Now();
  const auto accepted = [this, state, moment = ChangedDataTypes.Now(),
                         topics = SavedTopics(*state).Filled(ChangedDataTypes.List()), callback = std::move(callback)] {
    if (!topics.empty()) SavedTopics(*state).RememberUploaded(topics);
    ChangedDataTypes.ClearUpTo(moment);
    const bool bringsAssets = std::ranges::count(topics, DataType::Time) && !state->AreAssetsListed;
    if (bringsAssets && !std::exchange(state->BringsAssets, true) && !holdsCaller) SaveAsset(false);
    if (callback) callback();
  };
  if (ChangedDataTypes.IsEmpty()) return accepted();
  HttpRequest& server = *Root::Instance()->HttpRequest;
  isSync ? server.UpdateSaveDatasSynchronously(accepted, ChangedDataTypes.List())
         : server.UpdateSaveData(accepted, ChangedDataTypes.List(), false);
}

void SaveManager::SaveLocally() {
  UserData& state = *Root::Instance()->UserData;
  if (!ChangedAssetTypes.IsEmpty() && state.SaveLocalData(DataType::Item)) ClearChangedAssetType();
  bool allWritten = true;
  for (const DataType type : ChangedDataTypes.List()) allWritten &= state.SaveLocalData(type);
  if (allWritten) ClearChangedDataTypes();
  savedUpTo = ChangedDataTypes.Now();
}

}  // namespace kestrune
