#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

class Skeleton;
class Sprite;

// Which of another player's decks the profile shows.
ENUM(ProfileDeck, NORMAL, PVP, GUILD, TOWER);
void OpenProfile(std::string accountID, ProfileDeck deck);

// These fall back on the first row of their table.
Ref<Sprite> ProfilePicture(int profileIcon);
Ref<Sprite> ClassPicture(int heroClass);
// "icon_pvp_1" to "icon_pvp_3"; later ranks get the third.
Ref<Sprite> RankMedal(int rank);
// Hidden below the first level. A widget may lack the medal.
void ShowMembership(Ref<Skeleton> medal, int stars);
// Plays "idle"; hidden for -1.
void ShowDragonFigure(Skeleton& figure, int dragonIdx);
// Draws one tab button as chosen and the others as not.
void SelectTab(const std::vector<Ref<class Button>>& tabs, int chosen);

// The rank of a row, on the template "Ranks/Badge": a medal for the first three, else a text.
class RankBadge : public Component {
  CONTENT(RankBadge);

 public:
  FIELD(Ref<class Image>, TopRankImage);
  FIELD(Ref<class Label>, Rank);

  // "-" below 1.
  void SetRank(int rank);
  void SetText(std::string_view text);
};

}  // namespace kestrune
