#include "game/net/requests/OpenReport.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Settings.h"
#include "game/app/Root.h"
#include "game/net/ServerValue.h"
#include "game/state/UserData.h"
#include "game/state/storage/SecureSettingsStore.h"

namespace kestrune {
namespace {

std::string KeyOf(std::string_view ranks) {
  const std::string account = Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
  return fmt::format("OpenReport/{}/{}", ranks, account);
}

}  // namespace

std::optional<OpenReport> OpenReport::Load(std::string_view ranks) {
  const std::string text = Settings::GetText(KeyOf(ranks));
  const auto json = text.empty() ? std::nullopt : Json::Parse(SecureSettingsStore::Decrypt(text));
  if (!json) return std::nullopt;
  const std::string savedBy = ServerText((*json)["saved_by"]);
  if (!savedBy.empty() && !std::ranges::count(Root::Instance()->UserData->SettledClaims, savedBy)) return std::nullopt;
  return OpenReport{ServerNumber<double>((*json)["score"], 0), ServerNumber<std::int64_t>((*json)["fought_at"], 0),
                    savedBy};
}

void OpenReport::Save(std::string_view ranks) const {
  const Json json = Json::MakeObject({{"score", Score}, {"fought_at", FoughtAt}, {"saved_by", SavedBy}});
  Settings::SetText(KeyOf(ranks), SecureSettingsStore::Encrypt(json.Write()));
  Settings::Flush();
}

void OpenReport::Forget(std::string_view ranks) const {
  const auto stored = Load(ranks);
  if (!stored || stored->Score != Score) return;
  Settings::Delete(KeyOf(ranks));
  Settings::Flush();
}

}  // namespace kestrune
