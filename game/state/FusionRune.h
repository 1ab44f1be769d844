#pragma once

namespace kestrune {

// Level 0 until the player has it. `Level` is what is saved.
struct FusionRune {
  int ID = 0, Level = 0;
  int LV = 0;
};

}  // namespace kestrune
