#include "game/net/requests/OpenClaim.h"

#include "game/net/ServerValue.h"
#include "game/net/requests/OpenNote.h"

namespace kestrune {
namespace {

OpenNote Note() {
  return OpenNote("OpenClaim");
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
  const auto json = Note().Load();
  if (!json) return std::nullopt;
  OpenClaim claim{ServerText((*json)["request"]), {}, ServerNumber<int>((*json)["refusals"], 0)};
  for (const Json& mail : (*json)["mails"].Items()) claim.Mails.push_back(ToMail(mail));
  return claim;
}

void OpenClaim::Save() const {
  Json mails = Json::MakeList();
  for (const MailData& mail : Mails) mails.Add(ToJson(mail));
  Note().Save(Json::MakeObject({{"request", RequestId}, {"refusals", Refusals}, {"mails", mails}}));
}

void OpenClaim::Forget() {
  Note().Forget();
}

}  // namespace kestrune
