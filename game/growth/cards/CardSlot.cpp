#include "game/growth/cards/CardSlot.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/growth/cards/GradeEffect.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(CardSlot);

void CardSlot::OnCreate() {
  SlotBtn->OnClick.Add(this, [this] {
    if (!IsEmpty()) OnTap(id);
  });
  UnequipBtn->OnClick.Add(this, [this] {
    if (!IsEmpty()) OnUnequip(id);
  });
}

void CardSlot::Show(const CardCollection& cards, int cardId, bool isLocked) {
  const std::optional<CardRow> row = isLocked ? std::nullopt : cards.Row(cardId);
  id = row ? cardId : -1;
  Locked->SetShown(isLocked);
  Empty->SetShown(!row && !isLocked);
  Filled->SetShown(row.has_value());
  if (SlotBG) SlotBG->Sprite = cards.Frame(row ? std::optional(row->Grade) : std::nullopt);
  if (!row) return;

  const Card* card = cards.Owned(id);
  if (Icon) Icon->Sprite = Sprite::Find(row->Icon);
  if (Level) SetLevelText(*Level, card ? card->LV : 1);
  if (Effect) row->Grade >= LowestEffectGrade ? GlowGrade(*Effect, row->Grade) : Effect->object->Hide();
}

}  // namespace kestrune
