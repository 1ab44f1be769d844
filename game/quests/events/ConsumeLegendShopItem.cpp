#include "game/quests/events/ConsumeLegendShopItem.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/RewardKey.h"
#include "game/data/TransformationData.h"
#include "game/data/records/ConsumeLegendShopData.h"
#include "game/data/records/CoworkerData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/quests/events/EventWidgets.h"
#include "game/state/UserData.h"
#include "game/ui/Figures.h"
#include "game/ui/Messages.h"
#include "game/ui/RewardPicture.h"
#include "game/ui/Widgets.h"
#include "game/ui/information/ShowItemInfoButton.h"

namespace kestrune {

REGISTER(ConsumeLegendShopItem);

void ConsumeLegendShopItem::OnCreate() {
  BuyBtn->OnClick.Add(this, &ConsumeLegendShopItem::Buy);
}

void ConsumeLegendShopItem::Initiailize(const ConsumeLegendShopData& row) {
  data = &row;
  const auto [kind, id] = RewardKey(row.ItemKey);
  const RewardPicture picture = RewardPicture::Of(row.ItemKey);
  InfoBtn->itemId = row.ItemKey;
  Price->SetText(NumberText(row.PriceVal));
  Name->SetText(picture.NameKey ? LocalizedText(picture.NameKey) : "");
  ShowDragonFigure(*DragonAnim, kind == RewardKind::Dragon ? id : -1);
  CoworkerAnim->object->SetShown(kind == RewardKind::Coworker);
  BG->object->SetShown(kind == RewardKind::Skill);
  if (kind == RewardKind::Skill) {
    Icon->Sprite = picture.Icon;
    BG->Sprite = CardCollection(CardKind::Skill).Frame(picture.Grade);
  } else if (kind == RewardKind::Coworker) {
    CoworkerAnim->SetData(CharacterFigure(RequiredRow<CoworkerData>(id).CharacterKey));
    CoworkerAnim->Set("idle", true);
  }
  ChangeCoin(Root::Instance()->UserData->EventCoin);
}

void ConsumeLegendShopItem::ChangeCoin(int coin) {
  SetButtonSprite(*BuyBtn, coin >= data->PriceVal ? "ui_store_btn" : GrayButton);
}

void ConsumeLegendShopItem::Buy() {
  Root& root = *Root::Instance();
  const int key = data->ItemKey;
  if (const auto [kind, id] = RewardKey(key); kind == RewardKind::Dragon) {
    // Only the dragons of events can be granted; the others join by level.
    const TransformationDataContainer* dragon = root.TransformationData->GetData(id);
    if (!dragon || dragon->SpecialDragonIdx < 0) return Toast(Texts::NotOpenYet);
    if (root.HasDragon(dragon->DragonIdx)) return Toast(Texts::Owned);
  }
  if (!root.AddEventCoin(-data->PriceVal, Contents::CONSUME_LEGEND_SHOP_BUY)) return Toast(Texts::NotEnough);
  root.AddRewardByItemKey(key, 1, Contents::COSTUME_LEGEND_SHOP_BONUS);
  AnnouncePrize(key);
}

}  // namespace kestrune
