#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// What one press of the play button has come to.
struct RouletteRolls {
  int startStep = 0;
  // For each roll: how far it went, the cell where it ended, and what that paid.
  std::vector<int> moveCounts, rewardSteps;
  std::vector<ItemData> itemDatas;

  // Draws the rolls, moves the player's piece and grants the rewards.
  static RouletteRolls Settle(int count);
};

// The ring of cells with the player's piece. It only shows rolls that are settled already.
class RouletteBoard : public Component {
  CONTENT(RouletteBoard);

 public:
  // In ring order; cell i shows row i of the table.
  FIELD(std::vector<Ref<class RouletteItem>>, RouletteItem);
  // The piece at rest, and the one that hops along with the highlight.
  FIELD(Ref<class CustomizeCharacter>, MoveCharacter);
  FIELD(Ref<class CustomizeCharacter>, Hopper);
  // How far the present roll goes.
  FIELD(Ref<class Label>, MoveCount);

  void DressPiece();
  // Fills the cells, without effects, and puts the piece on its cell.
  void InitRoulette();
  // In real time.
  Routine Play(RouletteRolls rolls);
  void MarkLandings(const RouletteRolls& rolls);

 private:
  Routine Hop(int from, int moves);
  class RouletteItem& Cell(int step) const;
};

}  // namespace kestrune
