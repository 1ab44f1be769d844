#include "game/arena/StageRankItem.h"

#include <cmath>

#include "engine/ui/Image.h"
#include "game/app/GameUtilities.h"
#include "game/growth/cards/CardCollection.h"

namespace kestrune {

REGISTER(StageRankItem);
REGISTER(KillRankItem);

void StageRankItem::Initialize(const TeamRankData& player) {
  RankRow::Initialize(player);
  for (std::size_t slot = 0; slot < SkillImage.size(); ++slot) {
    const bool isFilled = slot < player.HeroSkills.size() && player.HeroSkills[slot];
    const auto row = isFilled ? CardCollection(CardKind::Skill).Row(player.HeroSkills[slot]->ID) : std::nullopt;
    SkillImage[slot]->object->SetShown(row.has_value());
    if (row) SkillImage[slot]->Sprite = Sprite::Find(row->Icon);
  }
}

std::string KillRankItem::ScoreText(const PlayerRankData& player) const {
  return HasScored(player) ? GameUtilities::Number::Convert(std::trunc(player.Score)) : "-";
}

}  // namespace kestrune
