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
  if (const Root* root = PlayedRoot(); root && root->SaveManger && IsLoaded(*root))
    root->SaveManger->ChangedAssetTypes.Add(type);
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
  SaveAsset(isSync);
  // Nobody may be left to send the assets later, and the topics alone would hold goods that were never paid.
  if (isSync && !ChangedAssetTypes.IsEmpty()) return;
  SaveDatas(isSync);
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
  if (ChangedAssetTypes.IsEmpty()) return;
  const auto accepted = [this, moment = ChangedAssetTypes.Now()] { ChangedAssetTypes.ClearUpTo(moment); };
  HttpRequest& server = *Root::Instance()->HttpRequest;
  isSync ? server.UpdateAssetDataSynchronously(accepted, ChangedAssetTypes.List())
         : server.UpdateAssetData(accepted, ChangedAssetTypes.List(), false);
}

void SaveManager::SaveDatas(bool isSync, std::function<void()> callback) {
  savedUpTo = ChangedDataTypes.Now();
  const auto accepted = [this, moment = ChangedDataTypes.Now(), topics = ChangedDataTypes.List(),
                         state = Root::Instance()->UserData, callback = std::move(callback)] {
    if (!topics.empty()) SavedTopics(*state).RememberUploaded(topics);
    ChangedDataTypes.ClearUpTo(moment);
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
