#include "game/growth/hero/promotion/PromotionCondItem.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/records/PromotionData.h"
#include "game/rules/PromotionMissions.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(PromotionCondItem);

void PromotionCondItem::Initialize(const PromotionData& promotionData, int mission) {
  data = &promotionData;
  idx = mission;
  const bool isDone = IsClaimed() || CanClear();
  Title->SetText(Localized(data->TitleKey[idx], data->ConditionDest[idx]));
  Progress->SetText(isDone ? "1/1" : "0/1");
  Gauge->Fill = isDone ? 1 : 0;
  ClearNoticeDot->SetShown(isDone && !IsClaimed());
  Cleared->SetShown(IsClaimed());
  if (IsClaimed()) ClearedAnim->Set("idle", true);
}

bool PromotionCondItem::CanClear() const {
  return data && IsMissionMet(*data, idx);
}

bool PromotionCondItem::IsClaimed() const {
  return Root::Instance()->UserData->PromoMissionCleared.at(idx);
}

void PromotionCondItem::PlayCleared() {
  ClearNoticeDot->Hide();
  Cleared->Show();
  ClearedAnim->Set("on");
  ClearedAnim->Queue("idle", true);
}

}  // namespace kestrune
