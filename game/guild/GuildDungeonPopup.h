#pragma once

#include <vector>

#include "game/guild/raid/RaidRanking.h"
#include "game/ui/RankedLobby.h"

namespace kestrune {

// The six guild dungeons, of which one is open each day.
class GuildDungeonPopup : public RankedLobby, public RaidRanking {
  CONTENT(GuildDungeonPopup);

 public:
  FIELD(Ref<class ScrollView>, ScrollRect);
  FIELD(std::vector<Ref<class GuildDungeonItem>>, GuildDungeonItems);
  FIELD(Ref<class GuildDungeonInfoPopup>, GuildDungeonInfoPopup);

  // Today's dungeon as the server tells it, set before Initialize. DOW is the day of the week from Sunday, -1 for none.
  double BossHP = 0;
  int BossLevel = 0, DOW = -1;
  bool LoadFromDungeon = false;
  // The full health of the boss whose dungeon was shown last.
  double BossEntireHP = 0;

  void Initialize(Ref<ContentUI> content);
  void DeactivateDungeonInfoPopup();
  // Shows what is left of that dungeon's boss, and remembers its full health.
  void SetHPGauge(int dungeon, class Image& gauge, class Label& text);

 private:
  void BindButtons() override;
  void Close() override;
  void Enter() override;
  // -1 for a day code that stands for no day.
  int DungeonOfToday() const;
  void InitilalizeDungeonItems();
  void SetRankData();
  void ShowInfo(int dungeon);
};

}  // namespace kestrune
