#include "game/hud/main/RankedModes.h"

#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

namespace {

constexpr int WorldBossUnreachableText = 100086;
constexpr int RanksAreResetting = -8;

void OpenArena(const Json& top, const Json& topPerLeague, int myRank, std::int64_t myScore, int myLeague) {
  Root::Instance()->Ranking->PVPRankInfo.LoadRank(top, topPerLeague, myRank, myScore, myLeague);
  ShownContentUI().ActivatePVP();
}

void OnWorldBossEntry(const Json& daily, std::int64_t dailyScore, int dailyRank, std::int64_t totalDamage, int result) {
  if (result != 0) {
    Toast(result == RanksAreResetting ? Texts::NotNow : WorldBossUnreachableText);
    return Root::Instance()->HUD->WorldBossNotice->Hide();
  }
  const auto open = [=](const Json& weekly, const Json&, int weeklyRank, std::int64_t weeklyScore, int) {
    Root& root = *Root::Instance();
    root.Ranking->WorldBossWeeklyRankInfo.LoadRank(weekly, weeklyScore, weeklyRank);
    root.Ranking->WorldBossRankInfo.LoadRank(daily, dailyScore, dailyRank);
    ShownContentUI().ActivateWorldBoss(totalDamage);
    if (dailyScore > weeklyScore) root.HttpRequest->UpdateMyRank("worldboss2", double(dailyScore), {});
  };
  Root::Instance()->HttpRequest->GetTopRankers("worldboss2", open, true);
}

}  // namespace

void EnterArena() {
  const Root& root = *Root::Instance();
  // Without a server there is nobody in the list.
  if (!root.serverData) return OpenArena(Json::MakeList(), Json::MakeList(), -1, 0, 0);
  root.HttpRequest->GetTopRankers("herowar", OpenArena, true);
}

// The requests raise and lower the veil themselves, so it cannot stay up.
void EnterWorldBoss() {
  const Root& root = *Root::Instance();
  if (!root.serverData || root.HttpRequest->IsDefaultChannel()) return Toast(WorldBossUnreachableText);
  root.HttpRequest->EnterWorldBoss(OnWorldBossEntry);
}

}  // namespace kestrune
