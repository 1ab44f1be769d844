/*
 * Fills one shop cell from an in-app purchase row and orders that row on a press. The click
 * handler reads the stored row pointer at the time of the press, so a new id needs no new binding.
 */
#include "game/shop/store/RubyItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/IAPData.h"
#include "game/shop/InAppPurchase.h"

namespace kestrune {

REGISTER(RubyItem);

void RubyItem::OnCreate() {
  BuyBtn->OnClick.Add(this, [this] {
    if (data) Root::Instance()->InApp->Order(*data, {});
  });
}

void RubyItem::Initialize(int id) {
  const Root& root = *Root::Instance();
  IAP_ID = id;
  data = root.GameData->GetTableDataByID<IAPData>(id);
  // A row without item counts is treated like a missing one, because the text below reads element
  // 0.
  object->SetShown(data && data->ItemListCount.size() > 0);
  if (!object->IsShown()) return;
  ItemCount->SetText(NumberText(data->ItemListCount[0]));
  Price->SetText(root.InApp->GetLocalizePrice(data->Google_PID));
}

}  // namespace kestrune
