#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

class Image;
class Label;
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
// The medal is hidden below the first level. It may be null, for widgets that have none.
void ShowMembership(Ref<Skeleton> medal, int stars);
// A medal for the first three, the number for the others, "-" below 1.
void ShowRank(Label& number, Image& medal, int rank);

// The rank of a row, on the template "Ranks/Badge": a medal for the first three, else a text.
class RankBadge : public Component {
  CONTENT(RankBadge);

 public:
  FIELD(Ref<Image>, TopRankImage);
  FIELD(Ref<Label>, Rank);

  void SetRank(int rank);
  void SetText(std::string_view text);
};

}  // namespace kestrune
