#include "game/net/requests/OpenDeed.h"

#include <algorithm>

#include "engine/base/Settings.h"
#include "game/app/Root.h"
#include "game/net/RequestId.h"
#include "game/net/ServerValue.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"
#include "game/state/storage/SecureSettingsStore.h"

namespace kestrune {

constinit const OpenDeed OpenDeed::Link{"Link"}, OpenDeed::Founding{"Founding"};

std::string OpenDeed::Key() const {
  const std::string account = Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
  return fmt::format("OpenDeed/{}/{}", name, account);
}

std::optional<Json> OpenDeed::Load() const {
  const std::string text = Settings::GetText(Key());
  return text.empty() ? std::nullopt : Json::Parse(SecureSettingsStore::Decrypt(text));
}

void OpenDeed::Begin(const Json& details) const {
  const Json record = Json::MakeObject({{"request", MakeRequestId()}, {"details", details}});
  Settings::SetText(Key(), SecureSettingsStore::Encrypt(record.Write()));
  Settings::Flush();
}

std::optional<Json> OpenDeed::Details() const {
  const auto record = Load();
  const auto& settled = Root::Instance()->UserData->SettledClaims;
  if (!record || std::ranges::count(settled, ServerText((*record)["request"]))) return std::nullopt;
  return (*record)["details"];
}

void OpenDeed::Forget() const {
  Settings::Delete(Key());
  Settings::Flush();
}

void OpenDeed::Settle(const std::function<void()>& part) const {
  part();
  if (const auto record = Load()) SaveSettled(ServerText((*record)["request"]), [this] { Forget(); });
}

void SaveSettled(std::string requestId, std::function<void()> saved) {
  constexpr std::size_t kept = 16;
  const Root& root = *Root::Instance();
  std::vector<std::string> settled = root.UserData->SettledClaims;
  settled.push_back(std::move(requestId));
  if (settled.size() > kept) settled.erase(settled.begin());
  SaveManager::SetValue(root.UserData->SettledClaims, std::move(settled), UserData::DataType::Time);
  root.SaveManger->SaveAsset(false);
  root.SaveManger->SaveDatas(false, std::move(saved));
}

}  // namespace kestrune
