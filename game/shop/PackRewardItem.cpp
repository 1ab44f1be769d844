#include "game/shop/PackRewardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/Grades.h"
#include "game/data/RewardKey.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"
#include "game/ui/RewardPicture.h"

namespace kestrune {

REGISTER(PackRewardItem);

void PackRewardItem::Init(std::string_view itemIcon, std::string_view bgIcon, std::string_view count) {
  Init(Sprite::Find(itemIcon), bgIcon, count);
}

void PackRewardItem::Init(Ref<Sprite> sprite, std::string_view bgIcon, std::string_view count) {
  ItemImage->Sprite = sprite;
  BGIcon->Sprite = Sprite::Find(bgIcon);
  ItemCount->SetText(count);
}

void PackRewardItem::InitWithReward(int key, int count, std::function<void()> onTap) {
  const RewardPicture picture = RewardPicture::Of(key);
  Init(picture.Icon, GradeBox(picture.Grade), picture.Icon ? NumberText(count) : "");
  if (const RewardKind kind = RewardKey(key).kind; kind == RewardKind::Asset || kind == RewardKind::Costume) onTap = {};
  if (picture.Icon) Root::Instance()->HUD->AddItemInfo(object, key, std::move(onTap));
}

void PackRewardItem::InitWithAsset(int itemKey, int count) {
  const Root& root = *Root::Instance();
  const auto* row = root.GameData->GetTableDataByID<ItemTableData>(itemKey);
  if (row)
    Init(row->Icon, row->BGIcon, NumberText(count));
  else
    Init("icon_box", GradeBox(0), NumberText(count));
  root.HUD->AddItemInfo(object, itemKey);
}

}  // namespace kestrune
