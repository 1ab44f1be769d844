#pragma once

#include "game/arena/PVPEnemyItem.h"
#include "game/net/requests/RankList.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// Up to five of the opponents that the server proposes; the dummies when none of them can be fought.
class PVPBattleListPopup : public SubPopup {
  CONTENT(PVPBattleListPopup);

 public:
  FIELD(Ref<class ScrollView>, scrollRect);
  FIELD(Ref<Template>, EnemyItemObj);
  FIELD(Ref<PVPRankItem>, MyRankItem);
  FIELD(Ref<PVPLeagueTitle>, MyLeague);
  FIELD(Ref<class Label>, PVPTicket);
  FIELD(Ref<class Button>, SerchAgainBtn);
  FIELD(Ref<class Label>, SearchTimer);
  FIELD(Ref<Object>, SerchText);
  std::vector<Ref<PVPEnemyItem>> EnemyItems;

  void Initialize();

 private:
  void BindButtons() override;
  void ChangeTicket(int tickets);
  void SearchAgain();
  Routine SetEnemiesAfterTime();
  Routine CheckLastSearchTime();
  void SetEnemies();
  void TakeEnemies(const Json& entries);
  void ShowRows(RankRows<PVPPlayerData> opponents);
  void AllowBattles();
  Routine AllowBattlesWithoutDetails();

  // Counts the searches, so that the answers to an earlier one are dropped.
  int search = 0;
  // No new search before this moment.
  std::int64_t lastSearchTime = 0;
  RoutineHandle countdown, detailsWait;
};

}  // namespace kestrune
