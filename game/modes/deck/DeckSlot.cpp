#include "game/modes/deck/DeckSlot.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/net/requests/ForeignData.h"
#include "game/ui/Figures.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(DeckSlot);

namespace {

// Dragons are drawn larger than people.
constexpr float CoworkerScale = 0.62f, DragonScale = 0.5f;

int IdAt(const std::vector<int>& ids, std::size_t position) {
  return position < ids.size() ? ids[position] : -1;
}

}  // namespace

void DeckSlot::SetContent(int newId, bool isLocked) {
  id = isLocked ? -1 : newId;
  Locked->SetShown(isLocked);
  Empty->SetShown(!isLocked && id == -1);
  Filled->SetShown(id != -1);
}

void DeckSlot::ShowCard(DeckPart part, int position, int cardId) {
  const CardCollection cards = CardsOf(part);
  const Card* card = cards.Owned(cardId);
  const std::optional<CardRow> row = card ? cards.Row(cardId) : std::nullopt;
  SetContent(row ? cardId : -1, cards.IsSlotLocked(position));
  if (id == -1) return;
  SlotBG->Sprite = cards.Frame(row->Grade);
  SetLevelText(*Level, card->LV);
  if (SkillImg) SkillImg->Sprite = Sprite::Find(row->Icon);
  if (!CharacterAnim) return;
  CharacterAnim->object->SetLocalScale(CoworkerScale);
  CharacterAnim->SetData(CharacterFigure(row->CharacterKey));
  CharacterAnim->Set("idle", true);
}

void DeckSlot::ShowDragon(int dragonIdx) {
  SetContent(ForeignData::DragonIdx(dragonIdx), false);
  if (id == -1) return;
  SlotBG->Sprite = GradeFrame(0);
  Level->SetText("");
  CharacterAnim->object->SetLocalScale(DragonScale);
  ShowDragonFigure(*CharacterAnim, id);
}

CardCollection CardsOf(DeckPart part) {
  return CardCollection(part == DeckPart::Skills ? CardKind::Skill : CardKind::Coworker);
}

void ShowCards(const std::vector<Ref<DeckSlot>>& slots, const ModeDeck& deck, DeckPart part) {
  for (int i = 0; i < int(slots.size()); ++i) slots[i]->ShowCard(part, i, IdAt(deck.Cards(part), i));
}

void ShowUnits(const std::vector<Ref<DeckSlot>>& slots, const ModeDeck& deck) {
  slots.at(0)->ShowDragon(deck.DragonIdx());
  ShowCards({slots.begin() + 1, slots.end()}, deck, DeckPart::Coworkers);
}

}  // namespace kestrune
