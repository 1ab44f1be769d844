#include "game/town/fishing/FishInfoPopup.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FishingData.h"
#include "game/data/records/ItemTableData.h"
#include "game/state/UserData.h"
#include "game/town/fishing/FishingCatch.h"
#include "game/town/fishing/FishingSpot.h"

namespace kestrune {

REGISTER(FishInfoItem);
REGISTER(FishInfoPopup);

void FishInfoItem::Initialize(int fishIdx, int level) {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<FishingData>(fishIdx);
  const ItemTableData* item = row ? RewardItemOf(*row) : nullptr;
  object->SetShown(item);
  if (!item) return;
  Fish->Sprite = Sprite::Find(row->Icon);
  Reward->Sprite = Sprite::Find(item->Icon);
  Rewardcount->SetText("x" + NumberText(level * row->ItemMOD));
}

void FishInfoPopup::Initialize() {
  ShowLevel(Root::Instance()->UserData->FishingSpotLevel);
}

int FishInfoPopup::LastLevel() const {
  return FishingSpot::HighestLevel();
}

void FishInfoPopup::Fill(int level) {
  constexpr int SpotLevelText = 38256;
  LevelText->SetText(Localized(SpotLevelText, level));
  for (int index = 0; const Ref<FishInfoItem>& item : Items) item->Initialize(index++, level);
}

}  // namespace kestrune
