#include "game/arena/ranking/RankRewardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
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

// Leaves the cell blank for kinds of rewards that are not listed here.
void ShowReward(PackRewardItem& cell, int key, int count) {
  const Root& root = *Root::Instance();
  Ref<Sprite> picture;
  int grade = 0;
  switch (const auto [kind, id] = RewardKey(key); kind) {
    case RewardKind::Asset:
      if (const ItemTableData* row = root.GameData->GetItemTableData(Item(id))) picture = Sprite::Find(row->Icon);
      break;
    case RewardKind::Costume: picture = CostumeIcon(id); break;
    case RewardKind::Dragon:
      if (const auto* dragon = root.TransformationData->GetData(id)) picture = dragon->Image;
      break;
    case RewardKind::Coworker:
      if (const auto row = CardCollection(CardKind::Coworker).Row(id)) {
        picture = Sprite::Find(row->Icon);
        grade = row->Grade;
      }
      break;
    default: break;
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
