#pragma once

namespace kestrune {

struct StateTables;

// Level 0 until the player has it. `Level` is what is saved.
struct FusionRune {
  int ID = 0, Level = 0;
  int LV = 0;

  void InitInfo(const StateTables& tables);
  void SaveInfo() { Level = LV; }
};

}  // namespace kestrune
