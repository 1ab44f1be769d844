#pragma once

#include "engine/scene/Routine.h"

namespace kestrune {

class DragonSwordRuneFrame;
struct EquipmentData;
class EquipmentFrame;

// Equipment, jewels and runes for tests, walks and measures of the running game.
struct GearedPlayer {
  // A late player with 200 pieces in the bag, 300 jewels, 300 runes and the means to use them.
  static void Grow();
  static const EquipmentData* FinePiece();
  // The next Random::Range(min, end) gives that value.
  static void SeedNextRoll(int min, int end, int value);

  static Routine MakeWindows();
  // Each opens its window on that tab.
  static EquipmentFrame& OpenEquipment();
  static DragonSwordRuneFrame& OpenRunes();
};

}  // namespace kestrune
