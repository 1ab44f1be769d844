#pragma once

#include <array>
#include <string>

namespace kestrune {

struct StateTables;

// The state of one dragon. Every dragon of the game has one, owned or not. `TrainingLevel` and `TrainingStat` are what
// is saved.
struct Dragon {
  int ID = 0, TrainingLevel = 1;
  std::array<int, 3> TrainingStat{};
  bool IsNewDragon = true;
  // When the running training ends.
  std::string DtrainingTime = "0";
  int DragonTrainingLevel = 1;
  std::array<int, 3> DragonTrainingStat{};

  void InitInfo(const StateTables& tables);
  void SaveInfo() {
    TrainingLevel = DragonTrainingLevel;
    TrainingStat = DragonTrainingStat;
  }
};

// The same dragon on expeditions. `Level` and `Exp` are what is saved.
struct TripDragon {
  int ID = 0, Level = 1, Exp = 0;
  // -1 at home.
  int Region = -1;
  std::string TripTime = "0", RestTime = "0";
  int LV = 1, DragonExp = 0;

  void InitInfo() {
    LV = Level;
    DragonExp = Exp;
  }
  void SaveInfo() {
    Level = LV;
    Exp = DragonExp;
  }
};

}  // namespace kestrune
