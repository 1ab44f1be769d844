#include "game/net/requests/MailInfo.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/Item.h"
#include "game/data/RewardKey.h"
#include "game/net/ServerLanguage.h"
#include "game/net/ServerValue.h"

namespace kestrune {
namespace {

constexpr int FirstRankReward = 96001, LastRankReward = 96100;

// A text that the mail brings itself, by language code.
const Json* FindWritten(const Json& texts, const Json& title) {
  return texts.Find(title.Find(ServerLanguage()) ? ServerLanguage() : "en");
}

bool ReadTexts(const Json& row, MailData& mail) {
  const Json title = ServerJson(row["title"]), description = ServerJson(row["desc"]);
  if (ServerNumber<int>(row["text_type"], 0) == 1) {
    const Json *ownTitle = FindWritten(title, title), *ownDescription = FindWritten(description, title);
    if (!ownTitle || !ownDescription) return false;
    mail.Title = ServerText(*ownTitle);
    mail.Desc = ServerText(*ownDescription);
    return true;
  }
  const auto titleId = ServerNumber<int>(title["index"]), descriptionId = ServerNumber<int>(description["index"]);
  if (!titleId || !descriptionId) return false;
  const GameData& data = *Root::Instance()->GameData;
  mail.TitleIdx = *titleId;
  mail.IsRankRewardMail = *titleId >= FirstRankReward && *titleId <= LastRankReward;
  mail.Title = data.LocalizedText(*titleId);
  mail.Desc = data.LocalizedText(*descriptionId);
  const Json values = ServerJson(description["arg"]);
  if (values.Items().empty()) return true;
  const std::string rank = ServerText(values.Items().front());
  constexpr std::string_view place = "#RANK#";
  for (std::size_t at = 0; (at = mail.Desc.find(place, at)) != mail.Desc.npos; at += rank.size())
    mail.Desc.replace(at, place.size(), rank);
  return true;
}

std::optional<MailData> ReadMail(const Json& row) {
  MailData mail;
  const auto id = ServerNumber<int>(row["id"]);
  if (!id || !ReadTexts(row, mail)) return std::nullopt;
  mail.ID = *id;
  mail.Status = ServerNumber<int>(row["status"], 0);
  mail.PurchaseID = ServerNumber<int>(row["purchase_id"], 0);
  const Json rewards = ServerJson(row["reward"]);
  for (const Json& reward : rewards.Items()) {
    auto& values = mail.Reward.emplace_back();
    for (const auto& [key, value] : reward.Members()) values[key] = ServerNumber<std::int64_t>(value, 0);
    const int key = ToInt(values["index"]);
    if (key > int(LastItem) && RewardKey(key).kind == RewardKind::Asset) return std::nullopt;
  }
  mail.PostDate = ServerNumber<std::int64_t>(row["post_date"], 0);
  mail.IsPermanent = std::ranges::equal(ServerText(row["is_permanent"]), std::string_view("true"), {},
                                        [](unsigned char letter) { return std::tolower(letter); });
  return mail;
}

}  // namespace

void MailInfo::GetMailList(const Json& mails) {
  MailDatas.clear();
  const Json rows = ServerJson(mails);
  for (const Json& row : rows.Items()) {
    if (auto mail = ReadMail(row)) {
      MailDatas.push_back(std::move(*mail));
    } else {
      Log::Warning("Mail left out: {}", ServerText(row["id"]));
    }
  }
}

}  // namespace kestrune
