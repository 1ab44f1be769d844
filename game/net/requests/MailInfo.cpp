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

// Picks from the texts by language code that the mail brings itself: the device's language if the title has it, else
// English, else any. The mail may bring what was paid for, so it must not lack a text.
std::string ReadWritten(const Json& texts, const Json& title) {
  const Json* text = title.Find(ServerLanguage()) ? texts.Find(ServerLanguage()) : nullptr;
  if (!text) text = texts.Find("en");
  if (!text && !texts.Members().empty()) text = &texts.Members().front().second;
  return text ? ServerText(*text) : "";
}

void ReadTexts(const Json& row, MailData& mail) {
  const Json title = ServerJson(row["title"]), description = ServerJson(row["desc"]);
  if (ServerNumber<int>(row["text_type"], 0) == 1) {
    mail.Title = ReadWritten(title, title);
    mail.Desc = ReadWritten(description, title);
    return;
  }
  const GameData& data = *Root::Instance()->GameData;
  mail.TitleIdx = ServerNumber<int>(title["index"], 0);
  mail.IsRankRewardMail = mail.TitleIdx >= FirstRankReward && mail.TitleIdx <= LastRankReward;
  mail.Title = data.LocalizedText(mail.TitleIdx);
  mail.Desc = data.LocalizedText(ServerNumber<int>(description["index"], 0));
  const Json values = ServerJson(description["arg"]);
  if (values.Items().empty()) return;
  const std::string rank = ServerText(values.Items().front());
  constexpr std::string_view place = "#RANK#";
  for (std::size_t at = 0; (at = mail.Desc.find(place, at)) != mail.Desc.npos; at += rank.size())
    mail.Desc.replace(at, place.size(), rank);
}

std::optional<MailData> ReadMail(const Json& row) {
  MailData mail;
  const auto id = ServerNumber<int>(row["id"]);
  if (!id) return std::nullopt;
  mail.ID = *id;
  ReadTexts(row, mail);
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
