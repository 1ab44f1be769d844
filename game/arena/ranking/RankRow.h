#pragma once

#include <string>

#include "engine/ui/ListView.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

// One player of a rank list, on the block "Ranks/Row". Lists that show more derive their rows from it.
class RankRow : public ListViewItem {
  CONTENT(RankRow);

 public:
  FIELD(Ref<RankBadge>, Badge);
  // Shows the profile picture.
  FIELD(Ref<class Image>, HeroClassIcon);
  FIELD(Ref<class Label>, Nickname);
  FIELD(Ref<class Label>, Score);
  FIELD(Ref<class Label>, Level);
  FIELD(Ref<class Label>, CombatPower);
  FIELD(Ref<class Skeleton>, MembershipMedal);
  // Opens the player's profile, with the deck that `Deck` names.
  FIELD(Ref<class Button>, UserInfoButton);
  FIELD(ProfileDeck, Deck, ProfileDeck::NORMAL);

  void Initialize(const PlayerRankData& player);
  void OnCreate() override;

 protected:
  virtual void SetRank(int rank) { Badge->SetRank(rank); }
  // "-" without a score or a rank.
  virtual std::string ScoreText(const PlayerRankData& player) const;
  static bool HasScored(const PlayerRankData& player) { return player.Score > 0 && player.Rank >= 1; }

 private:
  std::string accountID;
};

}  // namespace kestrune
