#include "game/guild/raid/GuildDungeonRankItem.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/guild/GuildDungeonRankData.h"
#include "game/guild/GuildWidgets.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(GuildDungeonRankItem);

void GuildDungeonRankItem::Initialize(const GuildDungeonRankData& data, bool isPlayer) {
  GuildWidgets::ShowPlain(*Nickname, data.Nickname);
  Score->SetText(FormatText("{0:N0}", data.Score));
  ShowRank(*Rank, *TopRankImage, data.Rank);
  object->Get<Image>()->Sprite = Sprite::Find(isPlayer ? "plate_yellow" : "plate");
}

}  // namespace kestrune
