#include "game/growth/equipment/jewels/JewelDecompose.h"

#include "engine/base/Numbers.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/data/records/JewelData.h"
#include "game/growth/equipment/jewels/JewelInventory.h"
#include "game/growth/items/Reserve.h"

namespace kestrune {

REGISTER(JewelDecompose);

namespace {

int YieldOf(const std::vector<GridItem>& jewels) {
  std::int64_t sum = 0;
  for (const GridItem& jewel : jewels)
    if (const auto* row = Root::Instance()->GameData->GetTableDataByID<JewelData>(jewel.id)) sum += row->DecomposeDia;
  return ToInt(sum);
}

}  // namespace

void JewelDecompose::Initialize(Ref<JewelInventory> jewelInventory) {
  inventory = jewelInventory;
  Reset();
}

std::vector<GridItem> JewelDecompose::HeldItems() const {
  return ListJewels();
}

void JewelDecompose::ShowTotal(const std::vector<GridItem>& chosen) {
  DecomposeDia->SetText(NumberText(YieldOf(chosen)));
}

bool JewelDecompose::Take(const GridItem& item) {
  return TakeCopy(Root::Instance()->UserData->JewelDict, item.id, UserData::DataType::Jewel);
}

std::vector<ItemData> JewelDecompose::Pay(const std::vector<GridItem>& taken) {
  return {Root::Instance()->AddRewardByID(Item::EquipmentDia, YieldOf(taken), Contents::JEWEL_DO_DECOMPOSE)};
}

void JewelDecompose::Leave() {
  inventory->ActivateInventory();
}

}  // namespace kestrune
