/*
 * Helpers shared by the trip list and its popup: a clock text, a dragon's figure and the reward
 * widgets. Fill spreads a region's rewards over a row of widgets and SetReward draws each of them.
 */
#include "game/town/trips/TripWidgets.h"

#include "engine/base/TextFormat.h"
#include "engine/draw/Atlas.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/DragonTripData.h"
#include "game/data/records/ItemTableData.h"
#include "game/ui/ItemFrame.h"

namespace kestrune {

REGISTER(TripRewardItem);

std::string TripClock(std::int64_t seconds, std::string_view separator) {
  // 3909 seconds give 1:5:9. Hours wrap at 24, so 90000 seconds give 1:0:0.
  return FormatText("{0}{3}{1}{3}{2}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60, separator);
}

void ShowDragon(Skeleton& figure, int dragon) {
  const auto* entry = Root::Instance()->TransformationData->GetData(dragon);
  figure.object->SetShown(entry != nullptr);
  // A dragon without data leaves the figure hidden.
  if (!entry) return;
  figure.SetData(entry->SkeletonData);
  figure.Set("idle", true);
}

void TripRewardItem::SetReward(int itemKey, double count) {
  const Root& root = *Root::Instance();
  if (const auto* item = root.GameData->GetTableDataByID<ItemTableData>(itemKey))
    Reward->Sprite = root.UIAtlas->Find(item->Icon);
  FrameAsItem(*Reward, itemKey);
  RewardCount->SetText("x" + GameUtilities::Number::Convert(count));
  // Fill with 0 units therefore shows just the icons, as the region list does.
  RewardCount->object->SetShown(count > 0);
}

void TripRewardItem::Fill(const std::vector<Ref<TripRewardItem>>& widgets, const DragonTripData& region, int units) {
  for (int i = 0; i < std::ssize(widgets); ++i) {
    // A reward needs both a key and an amount; widgets beyond the shorter list are hidden.
    const bool exists = i < region.RewardKey.size() && i < region.RewardMOD.size();
    widgets[i]->object->SetShown(exists);
    // An amount of 5 over 3 units gives 15.
    if (exists) widgets[i]->SetReward(region.RewardKey[i], double(region.RewardMOD[i]) * units);
  }
}

}  // namespace kestrune
