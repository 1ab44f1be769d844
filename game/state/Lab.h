#pragma once

namespace kestrune {

// `Level` is what is saved.
struct Lab {
  int ID = 0, Level = 0;
  int LV = 0;

  void InitInfo() { LV = Level; }
  void SaveInfo() { Level = LV; }
};

}  // namespace kestrune
