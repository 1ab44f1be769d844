#include "game/net/requests/OpenClaim.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Settings.h"
#include "game/app/Root.h"
#include "game/net/ServerValue.h"
#include "game/state/UserData.h"
#include "game/state/storage/SecureSettingsStore.h"

namespace kestrune {
namespace {

std::string Key() {
  return "OpenClaim/" + Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::AccountID);
}

Json ToJson(const MailData& mail) {
  Json rewards = Json::MakeList();
  for (const auto& reward : mail.Reward) {
    Json values = Json::MakeObject();
    for (const auto& [key, value] : reward) values.Set(key, value);
    rewards.Add(values);
  }
  return Json::MakeObject({{"id", mail.ID},
                           {"purchase_id", mail.PurchaseID},
                           {"rank_title", mail.IsRankRewardMail ? mail.TitleIdx : 0},
                           {"reward", rewards}});
}

MailData ToMail(const Json& json) {
  MailData mail;
  mail.ID = ServerNumber<int>(json["id"], 0);
  mail.PurchaseID = ServerNumber<int>(json["purchase_id"], 0);
  mail.TitleIdx = ServerNumber<int>(json["rank_title"], 0);
  mail.IsRankRewardMail = mail.TitleIdx != 0;
  for (const Json& reward : json["reward"].Items()) {
    auto& values = mail.Reward.emplace_back();
    for (const auto& [key, value] : reward.Members()) values[key] = ServerNumber<std::int64_t>(value, 0);
  }
  return mail;
}

}  // namespace

std::optional<OpenClaim> OpenClaim::Load() {
  const std::string text = Settings::GetText(Key());
  const auto json = text.empty() ? std::nullopt : Json::Parse(SecureSettingsStore::Decrypt(text));
  if (!json) return std::nullopt;
  OpenClaim claim{ServerText((*json)["request"]), {}, ServerNumber<int>((*json)["refusals"], 0)};
  if (std::ranges::count(Root::Instance()->UserData->SettledClaims, claim.RequestId)) return std::nullopt;
  for (const Json& mail : (*json)["mails"].Items()) claim.Mails.push_back(ToMail(mail));
  return claim;
}

void OpenClaim::Save() const {
  Json mails = Json::MakeList();
  for (const MailData& mail : Mails) mails.Add(ToJson(mail));
  const Json json = Json::MakeObject({{"request", RequestId}, {"refusals", Refusals}, {"mails", mails}});
  Settings::SetText(Key(), SecureSettingsStore::Encrypt(json.Write()));
  Settings::Flush();
}

void OpenClaim::Forget() {
  Settings::Delete(Key());
  Settings::Flush();
}

}  // namespace kestrune
