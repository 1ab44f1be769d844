#pragma once

namespace kestrune {

enum class RewardKind { Unknown, Asset, Costume, Dragon, Coworker, Skill, Ingredient };

// Everything that can be given or shown has one number, from which its kind can be told.
struct RewardKey {
  static constexpr int FirstCostume = 500000, FirstDragon = 700001, FirstCoworker = 750001, FirstSkill = 800001,
                       FirstIngredient = 1000001;

  constexpr explicit RewardKey(int key) {
    constexpr struct {
      RewardKind kind;
      int first, last, zero;
    } ranges[] = {{RewardKind::Asset, 300001, 400000, 0},
                  {RewardKind::Costume, FirstCostume, 700000, 0},
                  {RewardKind::Dragon, FirstDragon, 750000, FirstDragon},
                  {RewardKind::Coworker, FirstCoworker, 800000, FirstCoworker},
                  {RewardKind::Skill, FirstSkill, 850000, FirstSkill},
                  {RewardKind::Ingredient, FirstIngredient, 1050001, FirstIngredient}};
    for (const auto& range : ranges) {
      if (key < range.first || key > range.last) continue;
      kind = range.kind;
      id = key - range.zero;
    }
  }

  RewardKind kind = RewardKind::Unknown;
  // The `Item` of an asset, the row of a costume, and for all others the place in their table.
  int id = 0;
};

// The place of the dragon sword whose look this costume is, or -1. Such a look comes with its sword.
constexpr int DragonSwordOf(int costume) {
  constexpr int first = 600001;
  return costume < first ? -1 : costume - first;
}

}  // namespace kestrune
