#pragma once

#include "game/guild/GuildDungeonRankData.h"
#include "game/ui/ContentWindow.h"

namespace kestrune {

// The lobby of the guild boss.
class GuildBossPopup : public ContentWindow {
  CONTENT(GuildBossPopup);

 public:
  void Initialize(Ref<ContentUI> content);

  // The guild's damage ranking, the best first, and the player's entry: the list's own when he is ranked.
  std::vector<Held<GuildDungeonRankData>> RankDatas;
  Held<GuildDungeonRankData> MyRankData = Held<GuildDungeonRankData>::Make();

 private:
  void Close() override;
};

}  // namespace kestrune
