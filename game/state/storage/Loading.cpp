#include "engine/base/Log.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenSave.h"
#include "game/state/PlayedRoot.h"
#include "game/state/documents/JsonForms.h"
#include "game/state/documents/Topics.h"
#include "game/state/storage/SavedTopics.h"

namespace kestrune {
namespace {

// A developer's way to look at a player's record: it takes the place of what the server has sent.
void LoadStoredRecord(UserData& state, const std::string& text) {
  const Json record = Json::Parse(text).value_or(Json(text));
  Json assets = record["user"]["assets"];
  for (Json& asset : assets.Items()) asset.Set("value", asset["quantity"]);
  state.LoadUserItemDataFromServer(assets);
  const Json* saveData = record["user"].Find("savedata");
  state.LoadSaveData(saveData ? *saveData : record);
}

}  // namespace

void UserData::LoadUserDataFromServer() {
  LoadError.clear();
  IsLoadIncomplete = false;
  Root::Instance()->HttpRequest->GetSaveData([this](const Json& data) {
    if (!IsPlayed(this)) return;
    const Root& root = *Root::Instance();
    if (root.LoadFromUserJson) return LoadStoredRecord(*this, root.DataJson);
    const Json tables = ServerJson(data);
    SavedTopics saved(*this);
    IsLoadIncomplete = !AcceptsIncompleteLoad && !saved.AreAllIn(tables);
    if (IsLoadIncomplete) {
      LoadError = "the server has left out topics that were saved";
      return Log::Warning("The saved state is not loaded: {}", LoadError);
    }
    if (auto upload = OpenSave::Load(*this, tables))
      return root.HttpRequest->SendOpenSave(std::move(*upload), [this] {
        if (IsPlayed(this)) LoadUserDataFromServer();
      });
    LoadedSave = OpenSave::NameOf(tables);
    LoadSaveData(data);
    if (DataInit) saved.RememberLoaded(tables);
  });
}

void UserData::LoadSaveData(const Json& saveData) {
  Load([&] {
    if (!AssetsError.empty()) throw DocumentError(AssetsError);
    const Unquoted tables(saveData);
    if (tables->IsNull()) return Log::Info("data is null - new user");
    if (!tables->IsObject()) throw DocumentError("the saved state is no object");
    for (const DataType type : AllTopics) {
      const std::string_view table = GetSaveTable(type);
      if (type == DataType::Property) {
        const Unquoted profile((*tables)[table]);
        if (!profile->IsNull() && !profile->IsObject()) throw DocumentError("Property: an object is expected");
        SetSaveData(type, (*profile)[ProfileKey]);
      } else if (!table.empty()) {
        SetSaveData(type, (*tables)[table]);
      }
    }
    // A player who has cleared a section must have assets.
    if (MaxStage > 0 && KnownAssets.empty()) throw DocumentError("Item: the assets are missing");
  });
}

void UserData::Load(const std::function<void()>& readTopics) {
  try {
    readTopics();
    ReconcileTopics(*this);
  } catch (const DocumentError& error) {
    LoadError = error.what();
  }
  DataInit = LoadError.empty();
  if (!DataInit) Log::Error("The saved state cannot be read: {}", LoadError);
}

}  // namespace kestrune
