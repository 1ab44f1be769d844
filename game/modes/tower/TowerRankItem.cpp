#include "game/modes/tower/TowerRankItem.h"

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"

namespace kestrune {

REGISTER(TowerRankItem);

std::string TowerRankItem::ScoreText(const PlayerRankData& player) const {
  return HasScored(player) ? FormatText("{0:N0}", ToInt(player.Score)) : "-";
}

}  // namespace kestrune
