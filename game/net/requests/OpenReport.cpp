#include "game/net/requests/OpenReport.h"

#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenNote.h"
#include "game/rules/Period.h"

namespace kestrune {
namespace {

constexpr std::string_view GuildBossPath = "/guild/boss/update_damage";

OpenNote Note() {
  return OpenNote("OpenReport");
}

Json BodyOf(const OpenReport& report) {
  return report.Path == OpenReport::RankPath ? Json::Parse(report.Body).value_or(Json()) : Json();
}

}  // namespace

std::string OpenReport::Ranks() const {
  return ServerText(BodyOf(*this)["type"]);
}

std::int64_t OpenReport::Score() const {
  return ToInt64(ServerNumber<double>(BodyOf(*this)["score"], 0));
}

bool OpenReport::Follows(std::int64_t score) const {
  return FormerScore ? ToInt64(*FormerScore) == score : Score() > score;
}

bool OpenReport::IsInTime() const {
  return Path == RankPath || Path == GuildBossPath ? IsThisWeek(FoughtAt) : IsToday(FoughtAt);
}

std::vector<OpenReport> OpenReport::LoadAll() {
  const Json list = Note().Load().value_or(Json());
  std::vector<OpenReport> reports;
  for (const Json& entry : list.Items())
    reports.push_back({ServerText(entry["request"]), ServerText(entry["path"]), ServerText(entry["body"]),
                       ServerNumber<std::int64_t>(entry["fought_at"], 0), ServerNumber<double>(entry["former_score"]),
                       ServerText(entry["saved_by"])});
  return reports;
}

void OpenReport::SaveAll(const std::vector<OpenReport>& reports) {
  Json list = Json::MakeList();
  for (const OpenReport& report : reports)
    list.Add(Json::MakeObject({{"request", report.RequestId},
                               {"path", report.Path},
                               {"body", report.Body},
                               {"fought_at", report.FoughtAt},
                               {"former_score", report.FormerScore ? Json(*report.FormerScore) : Json()},
                               {"saved_by", report.SavedBy}}));
  reports.empty() ? Note().Forget() : Note().Save(list);
}

void OpenReport::Forget(std::string_view requestId) {
  std::vector<OpenReport> reports = LoadAll();
  if (std::erase_if(reports, [&](const OpenReport& report) { return report.RequestId == requestId; }) > 0)
    SaveAll(reports);
}

}  // namespace kestrune
