#include "game/battle/stage/drops/LandingItem.h"

#include <fmt/format.h>

#include "engine/base/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkinComposer.h"
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/app/pools/PersistentPool.h"
#include "game/battle/stage/UIDropFarmingItem.h"
#include "game/data/GameData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(LandingItem);
REGISTER(DropFarmingItem);
REGISTER(DropIngredientItem);

void LandingItem::OnShow() {
  Spr->object->Show();
  Anim->object->Hide();
}

void LandingItem::DropItem() {
  StartRoutine(Land());
}

Routine LandingItem::Land() {
  SkinComposer skin(Anim->Data);
  skin.Put("thing", Spr->Sprite);
  Spr->object->Hide();
  Anim->object->Show();
  skin.ShowOn(*Anim);
  Anim->Set(fmt::format("idle_{}", Random::Between(0, 4)));
  co_await Seconds{1.2f};

  const Ref<UIDropFarmingItem> icon =
      FlyingIcon::Take(UIDropPrefab, Anim->BonePlace("thing"), 0.8f)->Get<UIDropFarmingItem>();
  icon->SetIcon(Spr->Sprite);
  icon->OnEarned = [icon, pay = Payment()]() mutable {
    PersistentPool::Instance()->Restore(icon->object);
    pay.Run();
  };
  icon->Send(IconTarget());
  Remove();
}

// --- Loot

void DropFarmingItem::SetType(Item type) {
  itemType = type;
  const ItemTableData* row = Root::Instance()->GameData->GetItemTableData(type);
  Spr->Sprite = row ? Sprite::Find(row->Icon) : nullptr;
}

Action DropFarmingItem::Payment() const {
  return [type = itemType, count = Amount] {
    Root::Instance()->AddDroppedItem(type, count);
    Root::Instance()->HUD->ActivateFarmingNotice();
  };
}

Ref<Object> DropFarmingItem::IconTarget() const {
  return Root::Instance()->HUD->FarmingItemBtn->object;
}

// --- Ingredients

void DropIngredientItem::SetIngredient(int ingredient) {
  id = ingredient;
  const CookFarmingData* row = Root::Instance()->GameData->GetTableDataByID<CookFarmingData>(id);
  Spr->Sprite = row ? Sprite::Find(row->Icon) : nullptr;
}

Action DropIngredientItem::Payment() const {
  return [ingredient = id, count = Amount] { Root::Instance()->AddCookIngredient(ingredient, count); };
}

Ref<Object> DropIngredientItem::IconTarget() const {
  return Root::Instance()->HUD->TownButton->object;
}

}  // namespace kestrune
