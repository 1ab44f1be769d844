#include "game/hud/main/RankedModes.h"

#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/Period.h"
#include "game/rules/TimeManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RankedLobby.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

constexpr int WorldBossUnreachableText = 100086;
constexpr int RanksAreResetting = -8;

// After a pause the server's answer may belong to a day or season that is over. Then the ranks are asked for again.
void GoInAnew(const std::function<void()>& enter) {
  if (!AreRanksSettling()) enter();
}

void OnWorldBossEntry(std::int64_t asked, const Json& daily, std::int64_t dailyScore, int dailyRank,
                      std::int64_t totalDamage, int result) {
  if (result != 0) {
    Toast(result == RanksAreResetting ? Texts::NotNow : WorldBossUnreachableText);
    return Root::Instance()->HUD->WorldBossNotice->Hide();
  }
  const auto open = [=](const Json& weekly, const Json&, int weeklyRank, std::int64_t weeklyScore, int) {
    if (!IsToday(asked)) return GoInAnew(EnterWorldBoss);
    Root& root = *Root::Instance();
    root.Ranking->WorldBossWeeklyRankInfo.LoadRank(weekly, weeklyScore, weeklyRank);
    root.Ranking->WorldBossRankInfo.LoadRank(daily, dailyScore, dailyRank);
    ShownContentUI().ActivateWorldBoss(totalDamage);
    if (dailyScore > weeklyScore) root.HttpRequest->UpdateMyRank("worldboss2", double(dailyScore), {});
  };
  Root::Instance()->HttpRequest->GetTopRankers("worldboss2", open, true);
}

}  // namespace

void EnterArena(std::function<void()> open) {
  const Root& root = *Root::Instance();
  const auto take = [open, asked = root.TimeManager->NowTime](const Json& top, const Json& topPerLeague, int myRank,
                                                              std::int64_t myScore, int myLeague) {
    if (!IsThisWeek(asked)) return GoInAnew([open] { EnterArena(open); });
    Root::Instance()->Ranking->PVPRankInfo.LoadRank(top, topPerLeague, myRank, myScore, myLeague);
    open ? open() : ShownContentUI().ActivatePVP();
  };
  // Without a server there is nobody in the list.
  if (!root.serverData) return take(Json::MakeList(), Json::MakeList(), -1, 0, 0);
  root.HttpRequest->GetTopRankers("herowar", take, true);
}

// The requests raise and lower the veil themselves, so it cannot stay up.
void EnterWorldBoss() {
  const Root& root = *Root::Instance();
  if (!root.serverData || root.HttpRequest->IsDefaultChannel()) return Toast(WorldBossUnreachableText);
  root.HttpRequest->EnterWorldBoss(std::bind_front(OnWorldBossEntry, root.TimeManager->NowTime));
}

}  // namespace kestrune
