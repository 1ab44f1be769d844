#include "game/shop/costumes/CustomStoreItem.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/records/CustomizeData.h"
#include "game/shop/costumes/CustomStore.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(CustomStoreItem);

void CustomStoreItem::OnCreate() {
  Button->OnClick.Add(this, [this] {
    if (!SoldOut->IsShown()) store->SelectItem(this);
  });
}

bool CustomStoreItem::IsOwned(int id) {
  return std::ranges::count(Root::Instance()->UserData->CustomizeItems, id) > 0;
}

void CustomStoreItem::Initialize(Ref<CustomStore> customStore, const CustomizeData& row) {
  store = customStore;
  data = &row;
  Select->Hide();
  SoldOut->SetShown(IsOwned(row.ID));
  PriceObj->SetShown(!SoldOut->IsShown());
  Icon->Sprite = Sprite::Find(row.IconName);
  Name->SetText(Localized(row.NameKey));
  Price->SetText(NumberText(row.Price));
  ATK->SetText(NumberText(row.BonusATK) + "%");
  HP->SetText(NumberText(row.BonusHP) + "%");
  DEF->SetText(NumberText(row.BonusDEF) + "%");
}

}  // namespace kestrune
