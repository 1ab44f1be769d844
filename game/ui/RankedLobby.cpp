#include "game/ui/RankedLobby.h"

#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/places/SetOut.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/Period.h"
#include "game/rules/TimeManager.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(RankedLobby);

namespace {

bool TellsOfSettling(bool isSettling) {
  if (isSettling) Toast(Texts::NotNow);
  return isSettling;
}

}  // namespace

bool AreRanksSettling() {
  return TellsOfSettling(Root::Instance()->IsDailyRankResetTime());
}

void RankedLobby::BeginPeriod() {
  openedAt = Root::Instance()->TimeManager->NowTime;
}

bool RankedLobby::IsCurrent() {
  const Root& root = *Root::Instance();
  if (lasts == Lasts::OneDay ? IsToday(openedAt) : IsThisWeek(openedAt)) return true;
  Close();
  // The lobby does not open again while the player is already leaving for a fight.
  if (!root.IsLoadingStage) Enter();
  return false;
}

// What a fight brings while the ranks are being settled could not be posted.
bool RankedLobby::MayFight() {
  const Root& root = *Root::Instance();
  if (!MaySetOut() || !IsCurrent()) return false;
  if (lasts == Lasts::OneDay ? AreRanksSettling() : TellsOfSettling(root.IsWeeklyRankResetTime())) return false;
  root.Ranking->FightEntry = openedAt;
  return true;
}

void RankedLobby::OnSecond() {
  // The player has not asked for the ranks of the new period, so the request waits until the server can be reached.
  if (!Root::Instance()->TimeManager->checkingServerTime) IsCurrent();
}

}  // namespace kestrune
