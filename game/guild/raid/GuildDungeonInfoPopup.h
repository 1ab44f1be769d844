#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

class GuildDungeonPopup;

// The dungeon of the day: its boss and rewards over the raid's lobby.
class GuildDungeonInfoPopup : public SubPopup {
  CONTENT(GuildDungeonInfoPopup);

 public:
  FIELD(Ref<class RaidLobby>, Lobby);
  FIELD(Ref<class Image>, Reward1);
  FIELD(Ref<class Image>, Reward2);
  FIELD(Ref<class Label>, DungeonName);
  FIELD(Ref<class Label>, DungeonLevel);
  // The player's own combat power.
  FIELD(Ref<class Label>, RecommendPower);
  FIELD(Ref<class Skeleton>, BossCharacter);
  FIELD(Ref<class Image>, GaugeFill);
  FIELD(Ref<class Label>, GaugeFillText);
  // Attack, health and defence that count only against other players and here.
  FIELD(std::vector<Ref<class Label>>, BonusStat);

  void Initialize(GuildDungeonPopup& popup, int idx);

 private:
  void BindButtons() override;
  void SetDungeonInfo();
  void StartFight() const;

  int id = 0, dungeonLevel = 1;
};

}  // namespace kestrune
