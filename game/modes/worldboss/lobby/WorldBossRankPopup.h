#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

// The ranks of the day and of the week, as they were last loaded. The best at the top are always those of the week.
class WorldBossRankPopup : public SubPopup {
  CONTENT(WorldBossRankPopup);

 public:
  FIELD(std::vector<Ref<class TopRank>>, TopRankers);
  FIELD(Ref<Object>, DailyRankPanel);
  FIELD(Ref<Object>, WeeklyRankPanel);
  FIELD(Ref<class RankListView>, ScrollRect);
  FIELD(Ref<class RankListView>, WeeklyScrollRect);
  FIELD(Ref<class UIWorldBossRankItem>, DailyMyRankItem);
  FIELD(Ref<class UIWorldBossRankItem>, WeeklyMyRankItem);
  FIELD(Ref<class Button>, WeeklyBtn);
  FIELD(Ref<class Button>, DailyBtn);

  // Opens it on the week.
  void Initialize();

 private:
  void BindButtons() override;
  void ShowList(bool weekly);
};

}  // namespace kestrune
