#pragma once

#include <array>

namespace kestrune {

struct StateTables;

// An owned piece. `Lv`, `ATK`, `HP` and `DEF` are what is saved; play reads and changes the others.
struct Equipment {
  int ID = 0;
  // Its row in the table of equipment.
  int EID = 0;
  int Lv = 1;
  double ATK = 0, HP = 0, DEF = 0;
  int Level = 1;
  double ATKStat = 0, HPStat = 0, DEFStat = 0;

  void InitInfo() {
    Level = Lv;
    ATKStat = ATK;
    HPStat = HP;
    DEFStat = DEF;
  }
  void SaveInfo() {
    Lv = Level;
    ATK = ATKStat;
    HP = HPStat;
    DEF = DEFStat;
  }
  double GetCombatPower() const { return ATKStat + HPStat * 0.1 + (DEFStat + DEFStat); }
};

// A slot takes no more jewels of the same stat.
inline constexpr int MostJewelsOfAStat = 2;

// What has been put into one of the nine places where equipment is worn. `Level` and `Fail` are what is saved.
struct EquipmentSlotData {
  int ID = 0, Level = 1, Fail = 0;
  // -1 for an empty socket.
  std::array<int, 4> Jewels{-1, -1, -1, -1};
  int LV = 1, FailCnt = 0;
  // Jewels that the tables on this device do not know. Their sockets look empty, and are saved with them until
  // another jewel is put in.
  std::array<int, 4> UnknownJewels{-1, -1, -1, -1};

  void InitInfo(const StateTables& tables);
  void SaveInfo() {
    Level = LV;
    Fail = FailCnt;
  }
  bool IsMaxLevel() const;
};

}  // namespace kestrune
