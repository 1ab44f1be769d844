#pragma once

#include <array>
#include <cstdint>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The ranks by stage and by kills, each with a free ruby gift a day. A list is fetched when its tab is shown, and kept
// for five minutes.
class StageRankPopup : public ContentWindow {
  CONTENT(StageRankPopup);

 public:
  // Hidden until their lists are there.
  FIELD(Ref<class RankPanel>, StageRankPanel);
  FIELD(Ref<class RankPanel>, KillRankPanel);
  FIELD(Ref<class Label>, Title);
  FIELD(Ref<class Button>, StageRankBtn);
  FIELD(Ref<class Button>, KillRankBtn);
  FIELD(Ref<class Button>, RubyButton);
  FIELD(Ref<Object>, StageRankRubyDot);
  FIELD(Ref<Object>, KillRankRubyDot);
  // The player's own score has been reported since the last fetch.
  bool ShouldUpdateStageRank = false, ShouldUpdateKillRank = false;

  void Initialize(Ref<ContentUI> content);

 private:
  enum Tab { StageTab, KillTab };

  void BindButtons() override;
  void Close() override;
  void ShowTab(Tab chosen);
  void Fetch(Tab fetched);
  void ShowList();
  int& RubiesTaken() const;
  void CheckRuby();
  void TakeRuby();

  Tab tab = StageTab;
  // When each list last arrived.
  std::array<std::int64_t, 2> lastUpTime{};
};

}  // namespace kestrune
