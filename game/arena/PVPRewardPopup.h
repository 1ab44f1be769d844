#pragma once

#include "game/arena/PVPRankItem.h"
#include "game/arena/ranking/RankRewardItem.h"
#include "game/ui/SubPopup.h"

namespace kestrune {

// The daily rewards for a band of ranks within the player's league.
class PVPDailyRankRewardItem : public RankRewardItem {
  CONTENT(PVPDailyRankRewardItem);

 public:
  FIELD(Ref<RankBadge>, Badge);
};

// The weekly rewards of one league.
class PVPWeeklyRankRewardItem : public RankRewardItem {
  CONTENT(PVPWeeklyRankRewardItem);

 public:
  FIELD(Ref<PVPLeagueTitle>, League);
};

// Shows what the arena pays by day in the player's league, and by week in each league. The server does the paying.
class PVPRewardPopup : public SubPopup {
  CONTENT(PVPRewardPopup);

 public:
  FIELD(Ref<class Button>, DailyBtn);
  FIELD(Ref<class Button>, WeeklyBtn);
  FIELD(Ref<Object>, DailyRewardContent);
  FIELD(Ref<Object>, WeeklyRewardContent);
  FIELD(Ref<class ScrollView>, DailyScroll);
  FIELD(Ref<class ScrollView>, WeeklyScroll);
  FIELD(Ref<PVPLeagueTitle>, MyLeague);
  FIELD(Ref<Template>, DailyRewardItemTemplate);
  FIELD(Ref<Template>, WeeklyRewardItemTemplate);

  void Initialize();

 private:
  void BindButtons() override;
  void ShowTab(bool daily);
  void ShowDaily();
  void ShowWeekly();
};

}  // namespace kestrune
