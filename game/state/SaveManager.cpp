#include "game/state/SaveManager.h"

#include "game/net/HttpRequest.h"
#include "game/state/PlayedRoot.h"

namespace kestrune {

REGISTER(SaveManager);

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
  if (root.UserData) root.UserData->SaveAccountData();
  ResetSavetime();
  if (!IsLoaded(root)) return;
  if (!root.serverData) return SaveLocally();
  SaveAsset(isSync);
  SaveDatas(isSync);
}

void SaveManager::SaveAsset(bool isSync) {
  if (ChangedAssetTypes.IsEmpty()) return;
  const auto accepted = [this, moment = ChangedAssetTypes.Now()] { ChangedAssetTypes.ClearUpTo(moment); };
  HttpRequest& server = *Root::Instance()->HttpRequest;
  isSync ? server.UpdateAssetDataSynchronously(accepted, ChangedAssetTypes.List())
         : server.UpdateAssetData(accepted, ChangedAssetTypes.List(), false);
}

void SaveManager::SaveDatas(bool isSync, std::function<void()> callback) {
  const auto accepted = [this, moment = ChangedDataTypes.Now(), callback = std::move(callback)] {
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
}

}  // namespace kestrune
