#pragma once

#include "game/guild/GuildDungeonRankData.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the guild dungeon.
class GuildDungeonPopup : public ContentWindow {
  CONTENT(GuildDungeonPopup);

 public:
  // Today's dungeon as the server tells it, set before Initialize. DOW is the day of the week.
  double BossHP = 0;
  int BossLevel = 0, DOW = 0;
  bool LoadFromDungeon = false;

  void Initialize(Ref<ContentUI> content);
  void DeactivateDungeonInfoPopup();

  // The guild's damage ranking, the best first, and the player's entry: the list's own when he is ranked.
  std::vector<Held<GuildDungeonRankData>> RankDatas;
  Held<GuildDungeonRankData> MyRankData = Held<GuildDungeonRankData>::Make();

 private:
  void Close() override;
};

}  // namespace kestrune
