#include "game/modes/worldboss/lobby/UIWorldBossRankItem.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/TransformationData.h"

namespace kestrune {

REGISTER(UIWorldBossRankItem);

void UIWorldBossRankItem::Initialize(const WorldBossRankData& rankData) {
  RankRow::Initialize(rankData);
  const TeamSlots<Dragon>& dragons = rankData.WorldBossDragons;
  for (std::size_t slot = 0; slot < DragonImage.size(); ++slot) {
    const bool isFilled = slot < dragons.size() && dragons[slot];
    const auto* dragon = isFilled ? Root::Instance()->TransformationData->GetData(dragons[slot]->ID) : nullptr;
    DragonImage[slot]->object->SetShown(dragon != nullptr);
    if (dragon) DragonImage[slot]->Sprite = dragon->Image;
  }
}

}  // namespace kestrune
