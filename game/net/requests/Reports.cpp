// The reports of fights. Each is sent after the save that holds what the player got for the fight.

#include <algorithm>
#include <set>

#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/RequestId.h"
#include "game/net/requests/OpenDeed.h"
#include "game/net/requests/OpenReport.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

std::vector<OpenReport> MarkSaved(const std::function<bool(const std::string& request)>& isAccepted) {
  std::vector<OpenReport> reports = OpenReport::LoadAll();
  for (OpenReport& report : reports)
    if (isAccepted(report.SavedBy)) report.SavedBy.clear();
  if (!reports.empty()) OpenReport::SaveAll(reports);
  return reports;
}

// The check before each send of the report. A save or an outage may last into the next day or season, which begins
// without this fight. Damage to the world boss names its day.
std::function<bool()> Deadline(const OpenReport& report) {
  if (report.Path.starts_with("/ranking/worldboss/")) return {};
  return [report] { return report.IsInTime(); };
}

}  // namespace

void HttpRequest::ReportFight(ServerCall call, std::optional<double> formerScore) {
  if (!IsPlaying()) return;
  const Root& root = *Root::Instance();
  const std::int64_t now = root.TimeManager->NowTime;
  std::vector<OpenReport> open = OpenReport::LoadAll();
  call.requestId = MakeRequestId();
  OpenReport report{call.requestId, call.path, call.body.value_or(""), now, formerScore};
  // After its damage, a fight with the world boss reports the week's score. One save brings both or neither.
  const bool isSecond = report.Ranks() == "worldboss2" && !open.empty() && open.back().Ranks().empty() &&
                        !open.back().SavedBy.empty() && open.back().FoughtAt == now;
  const std::string save = report.SavedBy = isSecond ? open.back().SavedBy : MakeRequestId();
  open.push_back(std::move(report));
  OpenReport::SaveAll(open);
  call.IsInTime = Deadline(open.back());
  const auto send = [this, save, call = std::move(call)] {
    MarkSaved([&save](const std::string& request) { return request == save; });
    Send(call);
  };
  isSecond ? root.SaveManger->SaveDatas(false, send) : SaveSettled(save, send);
}

void HttpRequest::SendOpenReports() {
  const std::vector<std::string>& settled = Root::Instance()->UserData->SettledClaims;
  std::vector<OpenReport> open =
      MarkSaved([&](const std::string& request) { return std::ranges::count(settled, request) > 0; });
  // A report whose save has not arrived is dropped: in the loaded state that fight has not taken place.
  if (std::erase_if(open, [](const OpenReport& report) { return !report.SavedBy.empty() || !report.IsInTime(); }) > 0)
    OpenReport::SaveAll(open);

  std::set<std::string> ranks;
  for (const OpenReport& report : open)
    if (report.Path == OpenReport::RankPath)
      ranks.insert(report.Ranks());
    else
      Send({.path = report.Path,
            .body = report.Body,
            .requestId = report.RequestId,
            .dispensable = true,
            .IsInTime = Deadline(report)});
  for (const std::string& name : ranks) GetTopRankers(name, {}, false);
}

void HttpRequest::SettleRanks(std::string type, std::int64_t score, std::function<void()> settled) {
  for (const OpenReport& report : OpenReport::LoadAll()) {
    if (report.Ranks() != type) continue;
    if (report.IsInTime() && report.Follows(score))
      return Send({.path = report.Path,
                   .body = report.Body,
                   .requestId = report.RequestId,
                   .IsInTime = [report] { return report.IsInTime(); },
                   .OnDone = [=, this, next = report.Score()] { SettleRanks(type, next, settled); },
                   .OnRefusal = [settled](int, const Json&) { settled(); },
                   .OnUnreachable = settled});
    OpenReport::Forget(report.RequestId);
  }
  settled();
}

}  // namespace kestrune
