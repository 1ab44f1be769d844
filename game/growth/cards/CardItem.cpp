#include "game/growth/cards/CardItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CardItem);

void CardItem::Show(const CardCollection& cards, const CardRow& row, bool isEquipped) {
  id = row.ID;
  BG->Sprite = cards.Frame(row.Grade);
  Icon->Sprite = Sprite::Find(row.Icon);
  ExpFill->Sprite = Sprite::Find(FormatText("ui_item_box_gauge_{0}", row.Grade));

  const Card* card = cards.Owned(id);
  Locked->SetShown(!card);
  // The cover has the shape of the frame, which is round for relics.
  Locked->Get<Image>()->Sprite = BG->Sprite;
  Event->SetShown(!card && row.IsEvent);
  Equipped->SetShown(card && isEquipped);
  Level->object->SetShown(card);
  if (card) SetLevelText(*Level, card->LV);
  ShowCardExp(card, *ExpText, *ExpFill);
  ExpText->object->SetShown(card || cards.Kind == CardKind::Relic);
}

}  // namespace kestrune
