#pragma once

#include <array>

namespace kestrune {

// A thing that grows with every further copy. `Level` and `ExpVal` are what is saved; play reads and changes `LV` and
// `Exp`.
struct Card {
  int ID = 0, Level = 1, ExpVal = 0;
  int LV = 1, Exp = 0;

  void InitInfo() {
    LV = Level;
    Exp = ExpVal;
  }
  void SaveInfo() {
    Level = LV;
    ExpVal = Exp;
  }
  // The experience that allows the next level.
  int GetLeveUpExp() const { return LV * 5 - 2; }
};

struct DeckCard : Card {
  // 1 while the card is new to the deck of the arena, the world boss, the tower.
  std::array<int, 3> ContNew{};
};

struct Coworker : DeckCard {};
struct HeroSkill : DeckCard {};
struct DragonRelic : Card {};

}  // namespace kestrune
