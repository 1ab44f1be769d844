#include "game/quests/events/ConsumeRankItem.h"

#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/net/RemoteData.h"

namespace kestrune {

REGISTER(ConsumeRankItem);

void ConsumeRankItem::Initialize(const ConsumeRankData& rankData) {
  RankRow::Initialize(rankData);
  const int kind = Root::Instance()->RemoteData->ConsumeEvent();
  AssetImg->Sprite = Sprite::Find(kind == 2   ? "icon_artifact_ticket"
                                  : kind == 1 ? "icon_coworker_ticket"
                                              : "icon_skill_ticket");
}

}  // namespace kestrune
