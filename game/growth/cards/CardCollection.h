#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/scene/Enum.h"
#include "engine/scene/Ref.h"
#include "game/state/Cards.h"

namespace kestrune {

class Image;
class Label;
class SkeletonData;
class Sprite;

ENUM(CardKind, Skill, Coworker, Relic);

// What the tables of skills, coworkers and relics have in common.
struct CardRow {
  int ID = 0, Grade = 0, NameKey = 0;
  std::string_view Icon{};
  int SortID = 0;
  // Comes from an event: summons give it only to a player who owns it already.
  bool IsEvent = false;
  // Summons give it from this summon level on.
  int ConditionLevel = 0;
  // Coworkers only.
  int CharacterKey = -1;
};

// One kind of card: its table, and what the player owns and has equipped of it.
class CardCollection {
 public:
  constexpr explicit CardCollection(CardKind kind) : Kind(kind) {}

  CardKind Kind;

  // In table order.
  std::vector<CardRow> Rows() const;
  std::vector<CardRow> RowsInListOrder() const;
  std::optional<CardRow> Row(int id) const;
  // The background of a card; without a grade that of an empty slot.
  Ref<Sprite> Frame(std::optional<int> grade) const;

  // Null for a card that is not owned.
  const Card* Owned(int id) const;
  // The highest grade first, and within a grade the highest level.
  std::vector<CardRow> OwnedBestFirst() const;
  // 0 when nothing is owned.
  int HighestOwnedGrade() const;
  // Gives the player one more copy of a card.
  void Grant(int id) const;
  bool CanLevelUp(int id) const;
  // Spends the card's experience on as many levels as it pays for.
  void LevelUp(int id) const;

  // The slots of the stage deck: ids, -1 where empty.
  const std::vector<int>& Equipped() const;
  bool IsEquipped(int id) const;
  bool IsSlotLocked(int slot) const;
  // What opens a locked slot: "STAGE 21" or "Lv.15".
  std::string SlotOpening(int slot) const;
  void SetSlot(int slot, int id) const;

 private:
  Card* Find(int id) const;
  std::vector<int>& Slots() const;
};

// "Common" to "Eternal", as cards name their grades.
std::string_view CardGradeName(int grade);
// The experience against what the next level needs; "0/0" without a card.
void ShowCardExp(const Card* card, Label& text, Image& gauge);
// The figure of a character; null for an unknown one.
Ref<SkeletonData> CharacterFigure(int characterKey);
// The dragon level from which a relic slot can be used.
int RelicSlotLevel(int slot);

}  // namespace kestrune
