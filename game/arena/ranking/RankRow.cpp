#include "game/arena/ranking/RankRow.h"

#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/RankWidgets.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RankRow);

void RankRow::OnCreate() {
  UserInfoButton->OnClick.Add(this, [this] { OpenProfile(accountID, Deck); });
}

void RankRow::Initialize(const PlayerRankData& player) {
  accountID = player.AccountID;
  Nickname->SetText(player.Nickname);
  HeroClassIcon->Sprite = ProfilePicture(player.ProfileIcon);
  SetRank(player.Rank);
  ShowMembership(MembershipMedal, player.MembershipStar);
  Score->SetText(ScoreText(player));
  SetLevelText(*Level, player.PlayerLevel);
  CombatPower->SetText(FormatText("{0:N0}", player.CombatPower));
}

std::string RankRow::ScoreText(const PlayerRankData& player) const {
  return HasScored(player) ? FormatText("{0:N0}", player.Score) : "-";
}

}  // namespace kestrune
