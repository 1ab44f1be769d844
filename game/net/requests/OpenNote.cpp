#include "game/net/requests/OpenNote.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/SettingKeys.h"
#include "engine/base/Settings.h"
#include "game/app/Root.h"
#include "game/net/ServerValue.h"
#include "game/state/UserData.h"
#include "game/state/storage/SecureSettingsStore.h"

namespace kestrune {
namespace {

std::string Account() {
  return Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
}

std::optional<Json> Read(const std::string& key) {
  const std::string text = Settings::GetText(key);
  return text.empty() ? std::nullopt : Json::Parse(SecureSettingsStore::Decrypt(text));
}

bool IsOpen(const std::optional<Json>& note) {
  const auto& settled = Root::Instance()->UserData->SettledClaims;
  return note && !std::ranges::count(settled, ServerText((*note)["request"]));
}

// Of the notes that `SettledClaims` settles.
std::vector<std::string> Keys() {
  std::vector<std::string> keys = SettingKeys();
  std::erase_if(keys, [end = "/" + Account()](const std::string& key) {
    return !(key.starts_with("OpenClaim/") || key.starts_with("OpenDeed/")) || !key.ends_with(end);
  });
  return keys;
}

}  // namespace

OpenNote::OpenNote(std::string_view kind) : key(fmt::format("{}/{}", kind, Account())) {}

std::optional<Json> OpenNote::Load() const {
  auto note = Read(key);
  if (!IsOpen(note)) note.reset();
  return note;
}

void OpenNote::Save(const Json& note) const {
  Settings::SetText(key, SecureSettingsStore::Encrypt(note.Write()));
  Settings::Flush();
}

void OpenNote::Forget() const {
  Settings::Delete(key);
  Settings::Flush();
}

void OpenNote::Forget(std::string_view request) const {
  if (const auto note = Read(key); note && ServerText((*note)["request"]) == request) Forget();
}

std::vector<std::string> OpenNote::Requests() {
  std::vector<std::string> requests;
  for (const std::string& key : Keys())
    if (const auto note = Read(key)) requests.push_back(ServerText((*note)["request"]));
  return requests;
}

void OpenNote::ForgetSettled() {
  for (const std::string& key : Keys())
    if (!IsOpen(Read(key))) Settings::Delete(key);
  Settings::Flush();
}

}  // namespace kestrune
