#include "game/town/fishing/FishingCatch.h"

#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/FishingData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/MembershipData.h"
#include "game/rules/RewardSum.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

const FishingData* DrawRow(int fishType) {
  std::vector<const FishingData*> rows;
  for (const FishingData& row : Root::Instance()->GameData->TableDataDic<FishingData>())
    if (row.Size == fishType && RewardItemOf(row)) rows.push_back(&row);
  return rows.empty() ? nullptr : rows[Random::Range(0, int(rows.size()))];
}

int ItemAmount(const FishingData& row) {
  const Root& root = *Root::Instance();
  const int amount = row.ItemMOD * root.UserData->FishingSpotLevel;
  const auto* membership = root.GameData->GetTableDataByID<MembershipData3>(0);
  if (root.UserData->Membership3 < 1 || !membership) return amount;
  return amount + int(double(membership->FishingReward) * amount / 100);
}

}  // namespace

const ItemTableData* RewardItemOf(const FishingData& fish) {
  return Root::Instance()->GameData->GetTableDataByID<ItemTableData>(fish.ItemKey);
}

FishingCatch FishingCatch::Grant(const std::vector<int>& fishTypes) {
  FishingCatch paid;
  RewardSum sum;
  for (const int type : fishTypes) {
    const FishingData* row = DrawRow(type);
    if (!row) continue;
    paid.rows.push_back(row);
    sum.Add(int(RewardItemOf(*row)->ItemType), ItemAmount(*row));
    sum.Add(int(Item::FishingHammer), 2 * type - 1);
  }
  paid.rewards = sum.Grant(Contents::FISHING_DROP);
  return paid;
}

}  // namespace kestrune
