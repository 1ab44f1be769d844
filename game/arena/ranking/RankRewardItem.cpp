#include "game/arena/ranking/RankRewardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/RankRewardData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/quests/lists/CostumeReward.h"
#include "game/shop/PackRewardItem.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(RankRewardItem);
REGISTER(RankRewardBands);

namespace {

constexpr int FirstItem = 300001, LastItem = 400000, FirstCostume = 500000, FirstDragon = 700001,
              FirstCoworker = 750001, LastCoworker = 800000;

// A key of another kind leaves the cell blank.
void ShowReward(PackRewardItem& cell, int key, int count) {
  const Root& root = *Root::Instance();
  Ref<Sprite> picture;
  int grade = 0;
  if (key >= FirstCoworker && key <= LastCoworker) {
    if (const auto row = CardCollection(CardKind::Coworker).Row(key - FirstCoworker)) {
      picture = Sprite::Find(row->Icon);
      grade = row->Grade;
    }
  } else if (key >= FirstDragon && key < FirstCoworker) {
    if (const auto* dragon = root.TransformationData->GetData(key - FirstDragon)) picture = dragon->Image;
  } else if (key >= FirstCostume && key < FirstDragon) {
    picture = CostumeIcon(key);
  } else if (key >= FirstItem && key <= LastItem) {
    if (const ItemTableData* row = root.GameData->GetItemTableData(Item(key))) picture = Sprite::Find(row->Icon);
  }
  cell.ItemImage->Sprite = picture;
  cell.BGIcon->Sprite = GradeFrame(grade);
  cell.ItemCount->SetText(picture ? NumberText(count) : "");
}

}  // namespace

void RankRewardItem::Initialize(const RankRewardData& data) {
  const auto cells = ShowEntries<PackRewardItem>(*RewardTransform, *PackRewardItemTemplate, data.ItemList.size());
  for (int i = 0; i < int(cells.size()); ++i) ShowReward(*cells[i], data.ItemList[i], data.ItemCnt[i]);
}

void RankRewardBands::InitRankRewardItem(TableType table) {
  for (int id = 0; const Ref<RankRewardItem>& band : RankRewardItems) {
    const auto* row = Root::Instance()->GameData->GetTableDataByID<RankRewardData>(table, id++);
    band->object->SetShown(row);
    if (row) band->Initialize(*row);
  }
}

}  // namespace kestrune
