#include "game/guild/GuildsRankItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/guild/GuildWidgets.h"
#include "game/guild/Membership.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(GuildsRankItem);

void GuildsRankItem::Initialize(const GuildsRankData& data, int place) {
  GuildWidgets::ShowPlain(*GuildName, data.GuildName);
  GuildMember->SetText(FormatText("{0}/{1}", data.MemberCount, Membership::MaxMembers));
  GuildWidgets::ShowMark(*Flag, *Emblem, data.Flag, data.Emblem);
  ShowRank(*Rank, *TopRankImage, place);
  GuildWidgets::ShowLevel(*GuildLevel, data.Exp);
}

}  // namespace kestrune
