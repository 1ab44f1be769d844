#include "game/social/mail/MailClaim.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/RewardKey.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/net/requests/MailInfo.h"
#include "game/rules/ItemData.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"

namespace kestrune {

namespace {

using Sums = std::vector<MailReward>;

void AddTo(Sums& sums, MailReward reward) {
  const auto sum = std::ranges::find(sums, reward.key, &MailReward::key);
  if (sum == sums.end()) return sums.push_back(reward);
  sum->count = ToInt(std::int64_t(sum->count) + reward.count);
}

void ReportRankReward(const MailData& mail) {
  constexpr std::pair<int, const char*> Rankings[] = {{96001, "tower"}, {96002, "pvp"},   {96003, "pvp"},
                                                      {96005, "event"}, {96006, "guild"}, {96007, "guild_boss"}};
  Json event = Json::MakeObject(), received = Json::MakeObject();
  for (const auto& [title, ranking] : Rankings)
    if (title == mail.TitleIdx) event.Set("ranking_id", ranking);
  for (const auto [key, count] : RewardsOf(mail)) received.Set(std::to_string(key), count);
  event.Set("received_reward", Json::MakeList({received}));
  Root::Instance()->TD->TrackEvent("ranking_reward_receive", event);
}

}  // namespace

std::vector<MailReward> RewardsOf(const MailData& mail) {
  std::vector<MailReward> rewards;
  for (const auto& reward : mail.Reward)
    if (reward.contains("index") && reward.contains("value"))
      rewards.push_back({ToInt(reward.at("index")), ToInt(reward.at("value"))});
  return rewards;
}

std::vector<ItemData> GrantMails(std::vector<MailData> asked, const std::vector<int>& successIds) {
  Root& root = *Root::Instance();
  std::vector<ItemData> lines;
  const auto grant = [&](MailReward reward) {
    root.SetRewardItemDatas(reward.key, reward.count, lines, Contents::MAIL, {}, false);
  };
  Sums totals;
  for (const int id : successIds) {
    const auto mail = std::ranges::find(asked, id, &MailData::ID);
    if (mail == asked.end()) continue;
    Json log = Json::MakeList();
    Sums assets;
    for (const MailReward reward : RewardsOf(*mail)) {
      if (mail->PurchaseID != 0) root.InApp->NoteArrival(reward.key);
      if (RewardKey(reward.key).kind == RewardKind::Asset) {
        AddTo(totals, reward);
        AddTo(assets, reward);
      } else {
        grant(reward);
        log.Add(Json::MakeList({reward.key, reward.count}));
      }
    }
    if (mail->IsRankRewardMail) ReportRankReward(*mail);
    for (const auto [key, count] : assets) log.Add(Json::MakeList({key, count}));
    root.HttpRequest->SendLog(std::to_string(id), log, root.TimeManager->NowTime, GameLog::Mail);
    std::erase_if(root.Mail->MailDatas, [id](const MailData& other) { return other.ID == id; });
    asked.erase(mail);
  }
  for (const MailReward total : totals) grant(total);
  return lines;
}

}  // namespace kestrune
