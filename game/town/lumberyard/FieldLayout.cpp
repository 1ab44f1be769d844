#include "game/town/lumberyard/FieldLayout.h"

#include "engine/base/Random.h"

namespace kestrune {

namespace {

constexpr int MostTimeBuffs = 2, RockRow = 3;
constexpr Item BonusItems[] = {Item::RelicTicket, Item::DragonSkin, Item::SkillTicket};

FieldCell RollSpecial(int& timeBuffsLeft) {
  const int roll = Random::Between(1, 99);
  if (roll <= 9 && timeBuffsLeft > 0) {
    --timeBuffsLeft;
    return {.kind = FieldCell::TimeBuff};
  }
  if (roll >= 10 && roll <= 19) return {.kind = FieldCell::BonusItem, .item = BonusItems[Random::Range(0, 3)]};
  return {.kind = roll < 60 ? FieldCell::AreaBuff : FieldCell::SpeedBuff};
}

FieldCell RollCell(int row, int& timeBuffsLeft) {
  const int roll = Random::Between(0, 99), grade = roll < 80 ? 0 : roll < 95 ? 1 : 2;
  if (Random::Between(1, 299) <= 3) return RollSpecial(timeBuffsLeft);
  const bool isRock = row == RockRow || Random::Between(1, 299) >= 241;
  return {.kind = isRock ? FieldCell::Rock : FieldCell::Tree, .grade = grade};
}

}  // namespace

FieldLayout FieldLayout::Roll(int columns, int rows) {
  FieldLayout layout{columns, rows, {}};
  int timeBuffsLeft = MostTimeBuffs;
  for (int index = 0; index < columns * rows; ++index) layout.cells.push_back(RollCell(index % rows, timeBuffsLeft));
  return layout;
}

}  // namespace kestrune
