#include "game/quests/events/ConsumeEventRewardPopup.h"

#include "game/arena/ranking/RankRewardItem.h"
#include "game/quests/events/ConsumeEventPopup.h"

namespace kestrune {

REGISTER(ConsumeEventRewardPopup);

void ConsumeEventRewardPopup::Initialize(Ref<ConsumeEventPopup> window) {
  popup = window;
  Open();
}

void ConsumeEventRewardPopup::BindButtons() {
  Bands->InitRankRewardItem(TableType::ConsumeRankReward);
}

void ConsumeEventRewardPopup::Close() {
  popup->ActivateRank();
}

}  // namespace kestrune
