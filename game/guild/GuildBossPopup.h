/*
 * Declares a window that joins the lobby behaviour of RankedLobby with the ranking of RaidRanking,
 * and that opens and closes through the ContentUI given to Initialize.
 */
#pragma once

#include "game/guild/raid/RaidRanking.h"
#include "game/ui/RankedLobby.h"

namespace kestrune {

// The lobby of the guild boss.
class GuildBossPopup : public RankedLobby, public RaidRanking {
  CONTENT(GuildBossPopup);

 public:
  FIELD(Ref<class RaidLobby>, Lobby);
  FIELD(Ref<class Button>, RankRewardButton);
  FIELD(Ref<class SubPopup>, RankRewardPopup);

  void Initialize(Ref<ContentUI> content);

 private:
  void BindButtons() override;
  void Close() override;
  void Enter() override;
  void StartFight();
  void SetRankData();
};

}  // namespace kestrune
